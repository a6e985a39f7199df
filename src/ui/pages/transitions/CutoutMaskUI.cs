using SkiaSharp;

namespace QarthModule.Lumio;

/// <summary>Fills the screen with black except for a round hole in the middle.</summary>
public sealed class CutoutMaskUI : Drawable
{
    static readonly SKPaint black = new() { Style = SKPaintStyle.Stroke, IsAntialias = true };

    public float HoleSize { get; set; }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        // A single ring so wide that it reaches beyond the window's corners.
        black.StrokeWidth = canvas.LocalClipBounds.Width + canvas.LocalClipBounds.Height;
        canvas.DrawCircle(box.MidX, box.MidY, (HoleSize + black.StrokeWidth) / 2, black);
    }
}
