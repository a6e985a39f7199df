using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>A block on a test board, which measures distances without the code that is tested.</summary>
sealed class Block(Vec[] corners)
{
    readonly double size = corners.Max(corner => corner.Length);

    public Polygon Shape { get; } = new(corners);
    public bool IsSolid => Shape.Arena != null;

    /// <summary>
    /// Returns the distance from the block's edge to a position, which is negative inside the block. For distant positions it's a lower
    /// bound.
    /// </summary>
    public double Distance(Vec place)
    {
        var (x, y) = place - Shape.Position;
        double rough = Math.Max(Math.Abs(x), Math.Abs(y)) - size;
        if (rough > 0.1) return rough;

        var (sin, cos) = Math.SinCos(-Shape.Angle * Math.PI / 180);
        (x, y) = (x * cos - y * sin, x * sin + y * cos);
        double nearest = double.MaxValue;
        bool isInside = false;
        for (int i = 0; i < corners.Length; i++)
        {
            var (ax, ay) = corners[i];
            var (bx, by) = corners[(i + 1) % corners.Length];
            double along = ((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / ((bx - ax) * (bx - ax) + (by - ay) * (by - ay));
            along = Math.Clamp(along, 0, 1);
            nearest = Math.Min(nearest, double.Hypot(x - ax - along * (bx - ax), y - ay - along * (by - ay)));
            if (ay > y != by > y && x < ax + (y - ay) / (by - ay) * (bx - ax)) isInside = !isInside;
        }
        return isInside ? -nearest : nearest;
    }
}
