using SkiaSharp;

namespace Zephra;

/// <summary>The gauge for power balls, a round button between the helpers. It fills with gold from below.</summary>
public sealed class PowerGauge : Drawable
{
    readonly Sprite empty = Sprites.Find("btn_power")!, full = Sprites.Find("btn_power_full")!;

    /// <summary>The filled share of the gauge, from 0 to 1.</summary>
    public float Amount { get; set; }

    protected override int? Fingerprint => Amount.GetHashCode();

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        empty.Draw(canvas, box);
        canvas.Save();
        canvas.ClipRect(box with { Top = box.Bottom - box.Height * Amount }, antialias: true);
        full.Draw(canvas, box);
        canvas.Restore();
    }
}
