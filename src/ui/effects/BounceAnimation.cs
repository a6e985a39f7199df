using System.Numerics;

namespace Zephra;

public enum Direction { Vertical, Horizontal }

/// <summary>Moves an object back and forth while this component is active.</summary>
public sealed class BounceAnimation(Direction direction, float endValue = 0.5f, float duration = 1) : Component
{
    /// <summary>The object to move. By default, it's the component's own object.</summary>
    public SceneObject? target { get; init; }

    Vector2 origin;
    Tween? bounce;

    SceneObject Target => target ?? Owner;

    protected override void OnEnabled()
    {
        origin = Target.Offset;
        var way = direction == Direction.Vertical ? Vector2.UnitY : Vector2.UnitX;
        bounce = Target.OffsetTo(origin + way * endValue, duration).Ease(Ease.InOutCubic).BackAndForth();
    }

    protected override void OnDisabled()
    {
        bounce?.Kill();
        Target.Offset = origin;
    }
}
