namespace Zephra.Engine;

/// <summary>
/// A field in which discs fly among polygons, in steps of fixed length. Listeners of contacts may change everything: add, remove, move and
/// relaunch discs and polygons.
/// </summary>
public sealed class Arena(Vec min, Vec max)
{
    readonly Hooks<Disc> discs = new(disc => disc.Fly());

    internal PolygonGrid Shapes { get; } = new(min, max);

    /// <summary>Called when a disc has bounced off a polygon: once for each disc, polygon and step.</summary>
    public Action<Disc, Contact>? Touched { get; set; }
    /// <summary>Called when a disc has entered a trigger.</summary>
    public Action<Disc, Contact>? Entered { get; set; }

    /// <summary>The number of steps so far.</summary>
    public long Steps { get; private set; }

    /// <summary>A hash of all positions so far. Two arenas with the same hash have simulated the same flights.</summary>
    public ulong Hash { get; private set; } = 14695981039346656037;

    /// <summary>Adds a disc. It flies from the next step on, after the discs that were added before.</summary>
    public void Add(Disc disc)
    {
        if (disc.Arena == this) return;
        disc.Arena?.Remove(disc);
        disc.Arena = this;
        discs.Add(disc);
    }

    public void Remove(Disc disc)
    {
        if (disc.Arena != this) return;
        disc.Arena = null;
        discs.Remove(disc);
    }

    public void Add(Polygon polygon)
    {
        if (polygon.Arena == this) return;
        polygon.Arena?.Remove(polygon);
        polygon.Arena = this;
        Shapes.Add(polygon);
    }

    public void Remove(Polygon polygon)
    {
        if (polygon.Arena != this) return;
        polygon.Arena = null;
        Shapes.Remove(polygon);
    }

    public void Step()
    {
        discs.Call();
        Steps++;
    }

    /// <summary>
    /// Finds the first solid polygon of the given layers that a moving circle hits. If the circle doesn't move, finds one that it overlaps.
    /// </summary>
    public bool Cast(Vec from, Vec way, double radius, out Contact contact, int layers = -1)
    {
        contact = default;
        if (Shapes.FindFirst(from, way, radius, out var hit, layers) is not { } polygon) return false;
        var center = from + way * hit.Fraction;
        contact = new(polygon, center, center - hit.Normal * (radius - hit.Depth), hit.Normal);
        return true;
    }

    /// <summary>Returns the nearest position at which a circle with this radius is inside the field.</summary>
    internal Vec Inside(Vec place, double radius) =>
        new(Math.Clamp(place.X, min.X + radius, max.X - radius), Math.Clamp(place.Y, min.Y + radius, max.Y - radius));

    internal void AddToHash(Vec place)
    {
        Hash = (Hash ^ BitConverter.DoubleToUInt64Bits(place.X)) * 1099511628211;
        Hash = (Hash ^ BitConverter.DoubleToUInt64Bits(place.Y)) * 1099511628211;
    }
}
