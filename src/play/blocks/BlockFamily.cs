namespace Zephra;

/// How the level editor sorts the kinds of blocks.
public enum BlockFamily
{
    /// The empty tile isn't offered.
    None,
    Plain,
    Covered,
    Bomb,
    /// Balls fly through it.
    Token,
}
