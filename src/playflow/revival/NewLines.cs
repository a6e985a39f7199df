using SkiaSharp;

namespace Zephra;

/// <summary>The picture on the offer of a revival: a board that was moved up, with three free rows below the blocks.</summary>
sealed class NewLines : Drawable
{
    const float LineHeight = 28.6f, BrickWidth = 38.4f, Margin = 17, Radius = 8;

    /// <summary>The numbers of the blocks' colours, row by row from the top. 0 is an empty cell.</summary>
    static readonly int[][] bricks = [[6, 6, 5, 5, 6, 5, 5, 6, 6], [5, 4, 4, 6, 5, 6, 4, 4, 5], [0, 3, 4, 4, 4, 4, 4, 3, 0]];

    static readonly SKPathEffect dash = SKPathEffect.CreateDash([6, 4], 0);
    static readonly SKPaint slot = new() { Color = new(0x218DF3F5), IsAntialias = true },
        slotEdge = Stroke(new(0x998DF3F5), 2), deadLine = Stroke(new(0x8CFF8663), 3);

    static SKPaint Stroke(SKColor color, float width) =>
        new() { Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width, PathEffect = dash, IsAntialias = true };

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        float top = box.Top + 14, left = box.Left + Margin;
        for (int row = 0; row < bricks.Length; row++)
            for (int i = 0; i < bricks[row].Length; i++)
                if (bricks[row][i] is > 0 and var step)
                    Sprites.Find($"obj_brick_{step}")!.Draw(canvas, SKRect.Create(left + i * BrickWidth, top + row * LineHeight, 38, 28));
        top += bricks.Length * LineHeight + 2;
        for (int line = 0; line < 3; line++)
        {
            var place = SKRect.Create(left - 1, top + line * LineHeight, box.Width - 2 * Margin + 2, 23.6f);
            canvas.DrawRoundRect(place, Radius, Radius, slot);
            canvas.DrawRoundRect(place, Radius, Radius, slotEdge);
        }
        canvas.DrawLine(left - 3, box.Bottom - 23, box.Right - Margin + 3, box.Bottom - 23, deadLine);
    }
}
