using System.Numerics;

namespace QarthModule.Lumio;

/// <summary>Closes a round hole in a black screen and opens it again, each for half of the duration.</summary>
public sealed class SpotlightTransition(float duration = 1) : CoverTransition<CutoutMaskUI>("[SpotlightTransition]")
{
    /// <summary>The diameter at which nothing in the window is black.</summary>
    static float Open => new Vector2(View.Area.Width, View.Area.Height).Length();

    public float Duration { get; set; } = duration;

    public override Task TransitionIn(IPageHandler page) => Run(dark => Move(dark, 0, Open).Ease(Ease.InQuad), Backdrop.ChangeHidden());
    public override Task TransitionOut(IPageHandler outPage) => Run(dark => Move(dark, Open, 0).Ease(Ease.OutQuad));

    Tween Move(CutoutMaskUI dark, float from, float to)
    {
        dark.HoleSize = from;
        return Tween.Number(from, to, Duration / 2, size => dark.HoleSize = size).On(dark);
    }
}
