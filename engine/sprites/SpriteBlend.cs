namespace Zephra.Engine;

/// <summary>How a sprite meets its tint and what lies below it.</summary>
public enum SpriteBlend
{
    /// <summary>Its colours times the tint.</summary>
    Normal,

    /// <summary>The same, added to what lies below: light.</summary>
    Add,

    /// <summary>Only its outline, filled with the tint.</summary>
    Flat,
}
