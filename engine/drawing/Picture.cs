using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A sprite that fills its object's box.</summary>
public sealed class Picture : Drawable, IColored
{
    public Picture(string? name) => Name = name;

    public Picture(Sprite? sprite) => Sprite = sprite;

    /// <summary>The sprite to draw. Null draws nothing.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>The sprite's name. An unknown name draws nothing.</summary>
    public string? Name
    {
        get => Sprite?.Name;
        set => Sprite = value == null ? null : Sprites.Find(value);
    }

    /// <summary>The tint: the sprite's own colours are multiplied by it.</summary>
    public SKColor Color { get; set; } = SKColors.White;

    public SpriteBlend Blend { get; set; }

    /// <summary>Gives the object the sprite's own size, multiplied by a scale.</summary>
    public Picture FitSize(float scale = 1)
    {
        if (Sprite != null) Owner.Size = Sprite.Native * scale;
        return this;
    }

    protected internal override int? Fingerprint => HashCode.Combine(Sprite, Color, Blend);

    protected internal override void Draw(SKCanvas canvas, SKRect box) => Sprite?.Draw(canvas, box, Color, Blend);
}
