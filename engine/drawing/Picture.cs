using SkiaSharp;

namespace Zephra.Engine;

/// A sprite that fills its object's box.
public sealed class Picture : Drawable, IColored
{
    public Picture(string? name) => Name = name;

    public Picture(Sprite? sprite) => Sprite = sprite;

    /// Null draws nothing.
    public Sprite? Sprite { get; set; }

    /// By the sprite's name; an unknown one draws nothing.
    public string? Name
    {
        get => Sprite?.Name;
        set => Sprite = value == null ? null : Sprites.Find(value);
    }

    /// Multiplied with the sprite's own colours.
    public SKColor Color { get; set; } = SKColors.White;

    public SpriteBlend Blend { get; set; }

    /// Gives the object the sprite's own size, times a scale.
    public Picture FitSize(float scale = 1)
    {
        if (Sprite != null) Owner.Size = Sprite.Native * scale;
        return this;
    }

    protected internal override void Draw(SKCanvas canvas, SKRect box) => Sprite?.Draw(canvas, box, Color, Blend);
}
