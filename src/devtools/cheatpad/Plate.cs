/*
 * Fills the whole box in the edge's colour, then a box smaller by 2 on each side in the face's
 * colour, so a see-through face would let the edge's colour shine through.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>A plain box with round corners and a thin edge, for developers' tools.</summary>
public sealed class Plate(SKColor face, SKColor edge, float radius = 12) : Drawable
{
    const float EdgeWidth = 2;

    /// <summary>
    /// Shared by all plates, so the colour must be set before each drawing.
    /// </summary>
    static readonly SKPaint paint = new() { IsAntialias = true };

    public SKColor Face { get; set; } = face;
    public SKColor Edge { get; set; } = edge;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        paint.Color = Edge;
        canvas.DrawRoundRect(box, radius, radius, paint);
        box.Inflate(-EdgeWidth, -EdgeWidth);
        paint.Color = Face;
        canvas.DrawRoundRect(box, radius - EdgeWidth, radius - EdgeWidth, paint);
    }
}
