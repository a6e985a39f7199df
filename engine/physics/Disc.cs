namespace Zephra.Engine;

/// <summary>A circle that flies straight at constant speed and bounces off solid polygons. Discs don't collide with each other.</summary>
public sealed class Disc
{
    /// <summary>
    /// The highest number of contacts in one step. A disc with more contacts is in a gap hardly wider than itself, and flies along it in
    /// the next step.
    /// </summary>
    const int MaxEvents = 16;

    /// <summary>
    /// The highest number of times that polygons push a disc aside in one step. A disc that is pushed more often is squeezed between them.
    /// </summary>
    const int MaxPushes = 4;

    /// <summary>
    /// The lowest speed at which a disc moves away from the side of a moving polygon after a bounce, in units per second.
    /// </summary>
    const double MinLeavingSpeed = 0.5;

    /// <summary>A disc has left a trigger when it's at least this far away from it, in world units.</summary>
    const double Apart = 1e-6;

    /// <summary>The number of rings around the disc that are searched for a free place. They're half a radius apart.</summary>
    const int EscapeRings = 60;

    /// <summary>The radius of the thin circle that is cast to see whether the way to a free place is clear.</summary>
    const double Sight = 1e-6;

    static readonly Vec[] directions = [.. Enumerable.Range(0, 16).Select(i => Vec.Unit(i * 22.5))];

    readonly List<Polygon> entered = [], touched = [];
    Vec position, velocity;
    double speed;

    public double Radius { get; set; } = 0.07;

    /// <summary>Any object that the owner wants to find again with the disc.</summary>
    public object? Tag { get; set; }

    /// <summary>The arena in which the disc flies, or null.</summary>
    public Arena? Arena { get; internal set; }

    /// <summary>Whether the disc is held in place. A held disc keeps its velocity.</summary>
    public bool IsHeld { get; set; }

    public Vec Position
    {
        get => position;
        set
        {
            position = value;
            LeaveTriggers();
        }
    }

    /// <summary>The disc's velocity, in world units per second. Bounces change its direction, but not its speed.</summary>
    public Vec Velocity
    {
        get => velocity;
        set
        {
            velocity = value;
            speed = value.Length;
        }
    }

    /// <summary>
    /// Moves the disc by one step. Listeners may change anything about it, so its state is read again after each contact.
    /// </summary>
    internal void Fly()
    {
        double left = Clock.Step;
        int pushes = 0, events = 0;
        Vec face = default;
        touched.Clear();
        for (; events < MaxEvents && Arena is { } arena && !IsHeld; events++)
        {
            var way = velocity * left;
            if (arena.Shapes.FindFirst(position, way, Radius, out var hit, entered: entered) is not { } polygon)
            {
                position += way;
                break;
            }
            position += way * hit.Fraction;
            left *= 1 - hit.Fraction;
            if (polygon.IsTrigger)
            {
                entered.Add(polygon);
                arena.Entered?.Invoke(this, ContactWith(polygon, hit.Normal));
                continue;
            }
            if (hit.Depth > 0)
            {
                if (++pushes > MaxPushes)
                {
                    Escape(arena);
                    break;
                }
                position = arena.Inside(position + hit.Normal * hit.Depth, Radius);
            }
            var contact = ContactWith(polygon, hit.Normal);
            var surface = polygon.VelocityAt(contact.Point);
            if (hit.Depth > 0 && (velocity - surface).Dot(hit.Normal) >= 0) continue; // the disc was leaving already
            Bounce(face = hit.Normal, surface);
            if (touched.Contains(polygon)) continue;
            touched.Add(polygon);
            arena.Touched?.Invoke(this, contact);
        }
        if (events == MaxEvents) GoAlong(face);
        LeaveTriggers();
        Arena?.AddToHash(position);
    }

    Contact ContactWith(Polygon polygon, Vec normal) => new(polygon, position, position - normal * Radius, normal);

    void Bounce(Vec normal, Vec surface)
    {
        double across = velocity.Dot(normal), away = Math.Abs(across);
        var along = velocity - normal * across;
        if (surface != default)
        {
            // The disc must be faster than the polygon's side. A real bounce would add the side's speed: in a closing gap, the disc would
            // soon only fly to and fro between the sides, and never get out.
            away = Math.Min(speed, Math.Max(away, surface.Dot(normal) + MinLeavingSpeed));
            along = along.WithLength(Math.Sqrt(speed * speed - away * away));
        }
        velocity = (along + normal * away).WithLength(speed);
    }

    void GoAlong(Vec normal)
    {
        var along = normal.Left;
        velocity = along.WithLength(velocity.Dot(along) < 0 ? -speed : speed);
    }

    /// <summary>Moves a squeezed disc to the nearest free place with a clear way to it, or else to the nearest free place.</summary>
    void Escape(Arena arena)
    {
        Vec from = position, nearest = from;
        for (int ring = 1; ring <= EscapeRings; ring++)
        {
            foreach (var direction in directions)
            {
                var way = direction * (ring * Radius / 2);
                var place = from + way;
                if (place != arena.Inside(place, Radius) || arena.Cast(place, default, Radius, out _)) continue;
                if (nearest == from) nearest = place;
                if (arena.Cast(from, way, Sight, out _)) continue;
                position = place;
                if (velocity.Dot(direction) < 0) Bounce(direction, default);
                return;
            }
        }
        position = nearest;
    }

    void LeaveTriggers()
    {
        for (int i = entered.Count - 1; i >= 0; i--)
            if (entered[i].Arena == null || !entered[i].Meets(position, default, Radius + Apart, out _)) entered.RemoveAt(i);
    }
}
