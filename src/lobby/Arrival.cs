using System.Numerics;

namespace Zephra;

/// <summary>Lets parts of a page move in when the player opens it.</summary>
static class Arrival
{
    const float Seconds = 0.4f;

    /// <summary>Moves a part in from this distance and this scale.</summary>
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
