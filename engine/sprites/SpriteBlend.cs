namespace Zephra.Engine;

/// How a sprite meets its tint and what lies below it.
public enum SpriteBlend
{
    /// Its colours times the tint.
    Normal,

    /// The same, added to what lies below: light.
    Add,

    /// Only its outline, filled with the tint.
    Flat,
}
