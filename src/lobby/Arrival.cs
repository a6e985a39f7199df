using System.Numerics;

namespace Zephra;

/// <summary>Lets the parts of a screen come to their places when the player does.</summary>
static class Arrival
{
    const float Seconds = 0.4f;

    /// <summary>From so far away, and so many times as large.</summary>
    public static void ArriveFrom(this SceneObject part, float right, float up, float scale = 1)
    {
        Tween.Complete(part);
        var place = part.Offset;
        part.Offset += new Vector2(right, up);
        part.OffsetTo(place, Seconds).Ease(Ease.OutCubic);
        if (scale == 1) return;
        part.Scale = new(scale);
        part.ScaleTo(1, Seconds).Ease(Ease.OutCubic);
    }
}
