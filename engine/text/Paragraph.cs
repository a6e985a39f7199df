using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// A text with a place for each of its letters.
public sealed class Paragraph
{
    /// From the middle of a line down to the feet of its letters, as a share of their size.
    const float Baseline = 0.378f;

    static readonly SKPaint
        fill = new() { IsAntialias = true },
        outline = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };

    readonly TextStyle style;
    readonly SKTextBlob? letters;

    /// Breaks lines that are longer than the width.
    public Paragraph(string text, TextStyle style, float width = float.PositiveInfinity)
    {
        this.style = style;
        var block = new TextBlock { FontMapper = Fonts.Mapper, Alignment = TextAlignment.Left };
        if (width < float.PositiveInfinity) block.MaxWidth = width;
        block.AddText(text, new Style { FontSize = style.Size });
        Size = new(block.MeasuredWidth, block.LineCount * style.LineHeight * style.Size);

        using var builder = new SKTextBlobBuilder();
        for (int i = 0; i < block.LineCount; i++)
        {
            var line = block.Lines[i];
            float x = (Size.X - line.Width) * style.Align.X;
            float y = ((i + 0.5f) * style.LineHeight + Baseline) * style.Size - line.YCoord - line.BaseLine;
            foreach (var run in line.Runs)
            {
                using var font = new SKFont(run.Typeface, style.Size) { Subpixel = true, Hinting = SKFontHinting.None };
                var points = run.GlyphPositions.ToArray();
                foreach (ref var point in points.AsSpan()) point.Offset(x, y);
                builder.AddPositionedRun(run.Glyphs.AsSpan(), font, points);
            }
        }
        letters = builder.Build();
    }

    public Vector2 Size { get; }

    /// Into a box in whose space y points down; in another colour than the style's on request.
    public void Draw(SKCanvas canvas, SKRect box, SKColor? color = null)
    {
        if (letters == null) return;
        var front = color ?? style.Color;
        float x = box.Left + (box.Width - Size.X) * style.Align.X, y = box.Top + (box.Height - Size.Y) * (1 - style.Align.Y);
        if (style.Outline.Alpha > 0)
        {
            outline.Color = style.Outline.WithAlpha((byte)(style.Outline.Alpha * front.Alpha / 255));
            outline.StrokeWidth = style.OutlineWidth * style.Size * 2;
            canvas.DrawText(letters, x, y + style.Drop * style.Size, outline);
            canvas.DrawText(letters, x, y, outline);
        }
        fill.Color = front;
        canvas.DrawText(letters, x, y, fill);
    }
}
