/*
 * Fills its box with a paint that it keeps, so a new Color shows at the next drawing.
 */
using SkiaSharp;

namespace Zephra;

/// A box of one colour.
public sealed class PlaneMeshObject(SKColor color) : Drawable, IColored
{
    readonly SKPaint paint = new() { Color = color };

    public SKColor Color { get => paint.Color; set => paint.Color = value; }

    protected override void Draw(SKCanvas canvas, SKRect box) => canvas.DrawRect(box, paint);
}
