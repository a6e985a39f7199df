/*
 * Fades a full-screen plane to opaque over the old page, then to clear over the new one. Both
 * directions go through one method, which builds the canvas on first use and keeps it for later
 * fades.
 */
using SkiaSharp;

namespace QarthModule.Lumio;

/// The screen goes dark and bright again, each in half of the duration.
public sealed class FadeTransition(float duration = 1) : IPageTransition
{
    const int CanvasOrder = 1000;

    SceneObject? fadeCanvas;

    public float Duration { get; set; } = duration;
    public SKColor FadeColor { get; set; } = SKColors.Black;

    public Task TransitionIn(IPageHandler page) => Fade(1, 0);
    public Task TransitionOut(IPageHandler outPage) => Fade(0, 1);

    async Task Fade(float from, float to)
    {
        // It goes with its scene.
        if (fadeCanvas is null or { IsDestroyed: true })
        {
            fadeCanvas = Canvas.Screen("[FadeTransition]", CanvasOrder);
            fadeCanvas.Add(new PlaneMeshObject(FadeColor));
            fadeCanvas.SetParent(null);
        }
        var fadeImage = fadeCanvas.Get<PlaneMeshObject>()!;
        // Sets the starting alpha for the tween below: 1 becomes 255, 0 stays 0.
        fadeImage.Color = FadeColor.WithAlpha((byte)(from * 255));
        fadeCanvas.Active = true;
        await fadeImage.AlphaTo(to, Duration / 2).Ease(Ease.Linear);
        fadeCanvas.Active = false;
    }
}
