using SkiaSharp;

namespace Zephra;

/// <summary>The background of the pass's header in seasons without a holiday. It reaches up to the window's edge.</summary>
public sealed class PassHeadBackground : Drawable
{
    static readonly SKPaint face = new()
    {
        Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 1), [new(0xFF1A1C2E), new(0xFF24284A)], SKShaderTileMode.Clamp),
    };

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width, box.Height);
        float top = Math.Min(0, canvas.LocalClipBounds.Top);
        canvas.DrawRect(0, top, 1, 1 - top, face);
        canvas.Restore();
    }
}
