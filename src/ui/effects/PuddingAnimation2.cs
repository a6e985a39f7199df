using System.Numerics;

namespace Zephra;

/// <summary>Squashes its object again and again while it's on, as a pudding wobbles: for what waits to be tapped.</summary>
public sealed class PuddingAnimation2 : Component
{
    const float Duration = 1;

    /// <summary>Seconds of rest after every second wobble, which then are quicker. 0 goes on without end.</summary>
    public float Rest { get; init; }

    /// <summary>Seen only while it rests.</summary>
    public SceneObject? Shine { get; init; }

    static readonly Vector2 scaleFactor = new(1.02f, 0.97f);

    Vector2 originScale;
    Tween? wobble;

    protected override void OnEnabled()
    {
        originScale = Owner.Scale;
        wobble = Rest == 0
            ? Owner.ScaleTo(scaleFactor, Duration).Ease(Ease.InOutCubic).BackAndForth()
            : new Sequence().Do(() => Shine?.Active = false)
                .Append(Owner.ScaleTo(scaleFactor, Duration / 2).Ease(Ease.InOutCubic).BackAndForth(4))
                .Do(() => Shine?.Active = true).Wait(Rest).On(Owner).Repeat();
    }

    protected override void OnDisabled()
    {
        wobble?.Kill();
        Owner.Scale = originScale;
    }
}
