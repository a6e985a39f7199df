/*
 * Paints three filled round rectangles from the largest to the smallest, so that each leaves only
 * a ring of the one before.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>A dark area with a border, on a card.</summary>
public sealed class DarkFrame : Drawable
{
    const float Radius = 22, Border = 4, Rim = 3;

    static readonly SKPaint fill = new() { Color = new(0xFF1E1456), IsAntialias = true },
        border = new() { Color = new(0xFF8E78E8), IsAntialias = true }, rim = new() { Color = new(0xFF47329C), IsAntialias = true };

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        // The rim lies 3 units outside the box. Each radius changes with its rectangle, which
        // keeps the rings evenly wide at the corners.
        canvas.DrawRoundRect(SKRect.Inflate(box, Rim, Rim), Radius + Rim, Radius + Rim, rim);
        canvas.DrawRoundRect(box, Radius, Radius, border);
        canvas.DrawRoundRect(SKRect.Inflate(box, -Border, -Border), Radius - Border, Radius - Border, fill);
    }
}
