using System.Numerics;

namespace Zephra;

/// Squashes its object again and again while it's on, as a pudding wobbles: for what waits to be tapped.
public sealed class PuddingAnimation2 : Component
{
    const float Duration = 1;
    static readonly Vector2 scaleFactor = new(1.02f, 0.97f);

    Vector2 originScale;
    Tween? wobble;

    protected override void OnEnabled()
    {
        originScale = Owner.Scale;
        wobble = Owner.ScaleTo(scaleFactor, Duration).Ease(Ease.InOutCubic).BackAndForth();
    }

    protected override void OnDisabled()
    {
        wobble?.Kill();
        Owner.Scale = originScale;
    }
}
