/*
 * Paints the board's backdrop from back to front: gradient, faint stripes, dashed line, border and
 * rim. Stripes and line are placed around x = 0, so the box must be centred there.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>
/// The background of the board, with the dashed line that no block may reach. It's the darkest and calmest part of the screen.
/// </summary>
public sealed class BoardFrame : Drawable
{
    const float Radius = 26, Border = 3, Rim = 4;
    const float StripeWidth = Board.CellWidth * Canvas.PerUnit;

    static readonly SKPaint border = Stroke(new(0xFF8E78E8), Border), rim = Stroke(new(0x8C120B38), Rim),
        stripe = new() { Color = SKColors.White.WithAlpha(6) }, deadLine = Stroke(new(0x61FF8663), 3);

    SKPaint? fill;

    static SKPaint Stroke(SKColor color, float width) =>
        new() { Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width, IsAntialias = true };

    /// <summary>Adds a part to the play screen, over the whole board.</summary>
    public static SceneObject Cover(SceneObject screen, SceneObject part) => screen.Put(part, 24, 134, 592, 834);

    protected override int? Fingerprint => 0;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        // The gradient is built from the first box drawn and then kept, so it fits only while the
        // box keeps its top and bottom.
        fill ??= new()
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom),
                [new(0xFF1B1250), new(0xFF241A62), new(0xFF2C1F70)], [0, 0.6f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRoundRect(box, Radius, Radius, fill);
        // Stripes every other of nine columns. Column 2, for example, spans 1.5 to 2.5 stripe
        // widths right of the middle.
        for (int column = -4; column <= 4; column += 2)
            canvas.DrawRect(SKRect.Create((column - 0.5f) * StripeWidth, box.Top + Border, StripeWidth, box.Height - 2 * Border), stripe);
        float line = box.Bottom - 76, end = 276;
        deadLine.PathEffect ??= SKPathEffect.CreateDash([6, 3], 0);
        canvas.DrawLine(-end, line, end, line, deadLine);
        // A stroke is centred on its path, so moving the path in by half the border, 1.5, keeps
        // the stroke inside the box. The rim's path moves out by 2 instead.
        float inset = Border / 2;
        var edge = SKRect.Inflate(box, -inset, -inset);
        canvas.DrawRoundRect(edge, Radius - inset, Radius - inset, border);
        canvas.DrawRoundRect(SKRect.Inflate(box, Rim / 2, Rim / 2), Radius + Rim / 2, Radius + Rim / 2, rim);
    }
}
