using System.Numerics;

namespace Zephra;

/// <summary>Lets an object wobble, so that the player notices it and taps it.</summary>
public sealed class PuddingAnimation2 : Component
{
    /// <summary>The object that wobbles. By default, it's the component's own object.</summary>
    public SceneObject? target { get; init; }

    public Vector2 scaleFactor { get; init; } = new(1.02f, 0.97f);
    public float duration { get; init; } = 1;

    /// <summary>
    /// The length of the pause after every two wobbles, in seconds. With pauses, the object wobbles twice as fast. 0 means no pauses.
    /// </summary>
    public float Rest { get; init; }

    /// <summary>An object that is only visible during the pauses.</summary>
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
