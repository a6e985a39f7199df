using System.Numerics;

namespace Zephra;

/// <summary>Squashes an object again and again while it's on, as a pudding wobbles: for what waits to be tapped.</summary>
public sealed class PuddingAnimation2 : Component
{
    /// <summary>Its own object where nothing else is said.</summary>
    public SceneObject? target { get; init; }

    public Vector2 scaleFactor { get; init; } = new(1.02f, 0.97f);
    public float duration { get; init; } = 1;

    /// <summary>Seconds of rest after every second wobble, which then are quicker. 0 goes on without end.</summary>
    public float Rest { get; init; }

    /// <summary>Seen only while it rests.</summary>
    public SceneObject? Shine { get; init; }

    Vector2 originScale;
    Tween? wobble;

    SceneObject Target => target ?? Owner;

    protected override void OnEnabled()
    {
        originScale = Target.Scale;
        wobble = Rest == 0
            ? Target.ScaleTo(scaleFactor, duration).Ease(Ease.InOutCubic).BackAndForth()
            : new Sequence().Do(() => Shine?.Active = false)
                .Append(Target.ScaleTo(scaleFactor, duration / 2).Ease(Ease.InOutCubic).BackAndForth(4))
                .Do(() => Shine?.Active = true).Wait(Rest).On(Owner).Repeat();
    }

    protected override void OnDisabled()
    {
        wobble?.Kill();
        Target.Scale = originScale;
    }
}
