using SkiaSharp;

namespace Zephra;

/// <summary>
/// The band behind the header of a page or, upside down, behind the controls at its lower edge. It fills the width of the window. In a tab
/// (`isAlone` is false), it only does so if the window is wider than the tab. Otherwise it ends at the tab's sides, as the next tab may
/// come into view there.
/// </summary>
public sealed class HeaderBand(bool isAlone = true) : Drawable
{
    const float Line = 3, ShadowHeight = 6;

    static readonly SKPaint line = new() { Color = Tone.Dusk.Light }, shadow = new() { Color = new(0x59120B38) };
    static readonly SKPaint face = new()
    {
        Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 1), [new(0xFF2A1C70), new(0xFF3B2B8C)], SKShaderTileMode.Clamp),
    };

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        var window = canvas.LocalClipBounds;
        bool isWide = isAlone || window.Width > box.Width + 1;
        box = new(isWide ? window.Left : box.Left, Math.Min(box.Top, window.Top), isWide ? window.Right : box.Right, box.Bottom);
        canvas.DrawRect(box.Left, box.Bottom, box.Width, ShadowHeight, shadow);
        canvas.DrawRect(box.Left, box.Bottom - Line, box.Width, Line, line);
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width, box.Height - Line);
        canvas.DrawRect(0, 0, 1, 1, face);
        canvas.Restore();
    }
}
