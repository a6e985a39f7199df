namespace Zephra.Engine;

/// <summary>How the tint and the background change a sprite's colours.</summary>
public enum SpriteBlend
{
    /// <summary>The sprite's colours times the tint.</summary>
    Normal,

    /// <summary>The sprite's colours times the tint, added to the background: for light.</summary>
    Add,

    /// <summary>The shape of the sprite, filled with the tint.</summary>
    Flat,
}
