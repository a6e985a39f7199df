using SkiaSharp;

namespace Zephra.Engine;

/// <summary>Draws many copies of a sprite at once, which takes a tenth of the time: for volleys of balls and for sparks.</summary>
public sealed class SpriteBatch(Sprite sprite)
{
    // Skia always takes the whole array. Unused entries have a size of 0, so they're invisible.
    SKRotationScaleMatrix[] places = new SKRotationScaleMatrix[16];
    SKColor[] colors = new SKColor[16];
    SKRect[] parts = [];
    int count;

    public Sprite Sprite => sprite;

    /// <summary>
    /// Adds a copy of the sprite. X and y are its centre in the canvas's coordinates, in which y points down. The angle is in degrees,
    /// clockwise.
    /// </summary>
    public void Add(float x, float y, float width, float angle = 0, SKColor? color = null)
    {
        if (sprite.Pixels is not { } pixels) return;
        if (count == places.Length)
        {
            Array.Resize(ref places, count * 2);
            Array.Resize(ref colors, count * 2);
        }
        places[count] = SKRotationScaleMatrix.CreateDegrees(width / pixels.Width, angle, x, y, pixels.Width / 2f, pixels.Height / 2f);
        colors[count++] = color ?? SKColors.White;
    }

    /// <summary>Draws the copies and removes them.</summary>
    public void Draw(SKCanvas canvas, SpriteBlend blend = SpriteBlend.Normal)
    {
        if (count == 0 || sprite.Pixels is not { } pixels) return;
        var whole = new SKRect(0, 0, pixels.Width, pixels.Height);
        if (parts.Length != places.Length) parts = new SKRect[places.Length];
        if (parts[0] != whole)
            for (int i = 0; i < parts.Length; i++) parts[i] = whole;
        canvas.DrawAtlas(pixels, parts, places, colors, SKBlendMode.Modulate, SpritePaint.Sampling, SpritePaint.Of(SKColors.White, blend));
        Array.Clear(places, 0, count);
        count = 0;
    }
}
