namespace Zephra;

/// <summary>How the level editor sorts the kinds of blocks.</summary>
public enum BlockFamily
{
    /// <summary>The empty tile isn't offered.</summary>
    None,
    Plain,
    Covered,
    Bomb,
    /// <summary>Balls fly through it.</summary>
    Token,
}
