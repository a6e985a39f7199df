using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// The part of the parent's box that an object's box is attached to, as shares of its size from the lower left corner. Where left equals
/// right, or bottom equals top, the object keeps its size in that direction; otherwise it stretches with the parent.
/// </summary>
public readonly record struct Anchors(float Left, float Bottom, float Right, float Top)
{
    public static readonly Anchors Center = At(0.5f, 0.5f);
    public static readonly Anchors TopLeft = At(0, 1);
    public static readonly Anchors TopCenter = At(0.5f, 1);
    public static readonly Anchors BottomCenter = At(0.5f, 0);
    public static readonly Anchors Fill = new(0, 0, 1, 1);
    public static readonly Anchors FillTop = new(0, 1, 1, 1);

    public static Anchors At(float x, float y) => new(x, y, x, y);

    public Vector2 Min => new(Left, Bottom);
    public Vector2 Max => new(Right, Top);
}
