using SkiaSharp;

namespace Zephra;

/// Dims the screen behind a popup and keeps the pointer from it.
public sealed class Curtain(Action<SceneObject>? tapped) : Drawable, IColored, ITappable
{
    public Curtain() : this(null) { }

    public SKColor Color { get; set; } = Tone.Curtain;

    public void OnTap(Touch touch) => tapped.Call(Owner);

    public void Fall(float alpha, float seconds)
    {
        Color = Color.WithAlpha(0);
        this.AlphaTo(alpha, seconds);
    }

    public void Rise(float seconds) => this.AlphaTo(0, seconds);

    protected override void Draw(SKCanvas canvas, SKRect box) => canvas.DrawColor(Color, SKBlendMode.SrcOver);
}
