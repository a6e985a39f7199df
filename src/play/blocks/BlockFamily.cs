namespace Zephra;

/// <summary>The groups into which the level editor sorts types of blocks.</summary>
public enum BlockFamily
{
    /// <summary>For the empty tile, which the editor doesn't offer.</summary>
    None,
    Plain,
    Covered,
    Bomb,
    /// <summary>Blocks that balls fly through.</summary>
    Token,
}
