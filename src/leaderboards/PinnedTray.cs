using SkiaSharp;

namespace Zephra;

/// <summary>The background of the player's pinned row. It lies over the end of the list, right above the tab bar.</summary>
public sealed class PinnedTray : Drawable
{
    const float Round = 30, Border = 3, Shadow = 6;

    static readonly SKPaint line = new() { Color = Tone.Dusk.Light, IsAntialias = true },
        shadow = new() { Color = new(0x4D120B38), IsAntialias = true };

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        using var face = new SKPaint { IsAntialias = true };
        face.Shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [new(0xFF3B2B8C), new(0xFF2A1C70)],
            SKShaderTileMode.Clamp);
        Fill(box.Left, box.Top - Shadow, Round, shadow);
        Fill(box.Left, box.Top, Round, line);
        Fill(box.Left + Border, box.Top + Border, Round - Border, face);

        // The lower corners are hidden by the tab bar.
        void Fill(float left, float top, float round, SKPaint paint) =>
            canvas.DrawRoundRect(new SKRect(left, top, box.Left + box.Right - left, box.Bottom + Round), round, round, paint);
    }
}
