/*
 * Fades a Curtain in over the old page and out over the new one, on the canvas that
 * CoverTransition keeps between both halves.
 */
using SkiaSharp;

namespace QarthModule.Lumio;

/// <summary>Darkens the screen and lightens it again, each for half of the duration.</summary>
public sealed class FadeTransition(float duration = 1) : CoverTransition<Curtain>("[FadeTransition]")
{
    public float Duration { get; set; } = duration;
    public SKColor FadeColor { get; set; } = Tone.Curtain;

    /// <summary>
    /// Run awaits the backdrop's task first, so the curtain starts to lighten only once that is
    /// done.
    /// </summary>
    public override Task TransitionIn(IPageHandler page) => Fade(curtain => curtain.Uncover(), 0, Backdrop.ChangeHidden());
    public override Task TransitionOut(IPageHandler outPage) => Fade(curtain => curtain.Cover(), 1);

    Task Fade(Action<Curtain> begin, float to, Task? before = null) => Run(curtain =>
    {
        curtain.Color = FadeColor;
        begin(curtain);
        return curtain.AlphaTo(to, Duration / 2).Ease(Ease.Linear);
    }, before);
}
