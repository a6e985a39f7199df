using System.Numerics;

namespace Zephra;

public enum Direction { Vertical, Horizontal }

/// <summary>Moves its object to and fro by some units while it's on.</summary>
public sealed class BounceAnimation(Direction direction, float endValue = 0.5f, float duration = 1) : Component
{
    Vector2 origin;
    Tween? bounce;

    protected override void OnEnabled()
    {
        origin = Owner.Offset;
        var way = direction == Direction.Vertical ? Vector2.UnitY : Vector2.UnitX;
        bounce = Owner.OffsetTo(origin + way * endValue, duration).Ease(Ease.InOutCubic).BackAndForth();
    }

    protected override void OnDisabled()
    {
        bounce?.Kill();
        Owner.Offset = origin;
    }
}
