using SkiaSharp;

namespace Zephra;

/// <summary>A black layer above pages and popups. It darkens the screen until <see cref="FadeIn"/> makes it transparent.</summary>
public sealed class GUISceneFader : SingletonComponent<GUISceneFader>
{
    const int CanvasOrder = 31_000;
    const float FirstAlpha = 0.3f;

    readonly Curtain veil = new() { Color = SKColors.Black.WithAlpha((byte)(FirstAlpha * 255)), TakesPointer = false };

    protected override void Init()
    {
        var screen = Canvas.Screen("Veil", CanvasOrder);
        screen.Add(veil);
        Owner.Add(screen);
    }

    public Tween FadeIn(float seconds) => FadeOut(seconds, 0);

    public Tween FadeOut(float seconds, float alpha)
    {
        Tween.Kill(this);
        return veil.AlphaTo(alpha, seconds).Ease(Ease.Linear).Id(this);
    }
}
