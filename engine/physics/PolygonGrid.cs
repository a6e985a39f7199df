namespace Zephra.Engine;

/// <summary>
/// The polygons of an arena, sorted into the cells of a grid for fast collision tests. The path of a moving circle is tested in short
/// pieces. Each cell lists all polygons that a circle can touch on a piece that starts there, so only one cell has to be searched for each
/// piece. Positions outside the grid belong to the nearest cell.
/// </summary>
sealed class PolygonGrid
{
    const double CellSize = 0.25;

    /// <summary>The greatest length of a piece of the path, plus the circle's radius, in world units.</summary>
    const double Reach = 0.3;

    /// <summary>The tolerance for rounding errors: hits that differ by less count as simultaneous.</summary>
    const double SameTime = 1e-9;

    readonly Vec origin;
    readonly int columns, rows;
    readonly List<Polygon>[] cells;

    public PolygonGrid(Vec min, Vec max)
    {
        origin = min;
        columns = (int)Math.Ceiling((max.X - min.X) / CellSize);
        rows = (int)Math.Ceiling((max.Y - min.Y) / CellSize);
        cells = new List<Polygon>[columns * rows];
        for (int i = 0; i < cells.Length; i++) cells[i] = [];
    }

    public void Add(Polygon polygon)
    {
        var (left, right, bottom, top) = CellsOf(polygon);
        for (int row = bottom; row <= top; row++)
            for (int column = left; column <= right; column++)
                cells[row * columns + column].Add(polygon);
    }

    public void Remove(Polygon polygon)
    {
        var (left, right, bottom, top) = CellsOf(polygon);
        for (int row = bottom; row <= top; row++)
            for (int column = left; column <= right; column++)
                cells[row * columns + column].Remove(polygon);
    }

    (int Left, int Right, int Bottom, int Top) CellsOf(Polygon polygon) =>
        (Column(polygon.Min.X - Reach), Column(polygon.Max.X + Reach), Row(polygon.Min.Y - Reach), Row(polygon.Max.Y + Reach));

    int Column(double x) => Math.Clamp((int)((x - origin.X) / CellSize), 0, columns - 1);
    int Row(double y) => Math.Clamp((int)((y - origin.Y) / CellSize), 0, rows - 1);

    /// <summary>
    /// Finds the first polygon that a circle meets on its path. By default, triggers are left out. If the caller passes a list of triggers
    /// that the circle has already entered, only these are left out.
    /// </summary>
    public Polygon? FindFirst(Vec from, Vec way, double radius, out Hit first,
        int layers = -1, List<Polygon>? entered = null)
    {
        first = default;
        double ahead = Reach - radius;
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(ahead, nameof(radius));
        int pieces = way.LengthSquared <= ahead * ahead ? 1 : (int)Math.Ceiling(way.Length / ahead);
        var piece = way * (1.0 / pieces);
        for (int i = 0; i < pieces; i++, from += piece)
        {
            Polygon? found = null;
            var to = from + piece;
            double left = Math.Min(from.X, to.X) - radius, right = Math.Max(from.X, to.X) + radius;
            double bottom = Math.Min(from.Y, to.Y) - radius, top = Math.Max(from.Y, to.Y) + radius;
            foreach (var polygon in cells[Row(from.Y) * columns + Column(from.X)])
            {
                if (polygon.Max.X < left || polygon.Min.X > right || polygon.Max.Y < bottom || polygon.Min.Y > top) continue;
                if ((polygon.Layer & layers) == 0) continue;
                if (polygon.IsTrigger && entered?.Contains(polygon) != false) continue;
                if (!polygon.Meets(from, piece, radius, out var hit)) continue;
                if (found == null || IsBefore(polygon, hit, found, first, piece))
                {
                    found = polygon;
                    first = hit;
                }
            }
            if (found == null) continue;
            first = first with { Fraction = (i + first.Fraction) / pieces };
            return found;
        }
        return null;
    }

    /// <summary>
    /// Whether a hit comes before another one. The earlier hit comes first, then the more head-on one, then the polygon further left, then
    /// the lower one: the order must be the same on every computer.
    /// </summary>
    static bool IsBefore(Polygon polygon, in Hit hit, Polygon other, in Hit otherHit, Vec way)
    {
        if (Math.Abs(hit.Fraction - otherHit.Fraction) > SameTime) return hit.Fraction < otherHit.Fraction;
        double closing = (hit.Normal - otherHit.Normal).Dot(way);
        if (Math.Abs(closing) > SameTime) return closing < 0;
        return polygon.Min.X != other.Min.X ? polygon.Min.X < other.Min.X : polygon.Min.Y < other.Min.Y;
    }
}
