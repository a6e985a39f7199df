/*
 * Rasterises a sprite's drawing from the resources at a given scale, or returns null if there is
 * no such resource.
 */
using SkiaSharp;
using Svg.Skia;

namespace Zephra.Engine;

/// Turns a sprite's SVG into pixels.
static class Drawing
{
    public static SKImage? Make(Sprite sprite, float scale)
    {
        if (Resources.Bytes($"art/sprites/{sprite.Name}.svg") is not { } source) return null;
        using var svg = new SKSvg();
        using var picture = svg.Load(new MemoryStream(source));
        // Rounds up so that the edge isn't cut off: 33 units at scale 1.25 take 42 pixels.
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(sprite.Width * scale), (int)MathF.Ceiling(sprite.Height * scale)));
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(picture);
        return surface.Snapshot();
    }
}
