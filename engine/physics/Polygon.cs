namespace Zephra.Engine;

/// <summary>A convex shape that discs bounce off. A trigger lets discs pass and notices when they enter.</summary>
public sealed class Polygon
{
    /// <summary>
    /// The largest overlap of a circle with a polygon that counts as a touch, in world units. Rounding errors can leave such an overlap
    /// after a bounce.
    /// </summary>
    const double Touching = 1e-7;

    /// <summary>The largest overlap with which a circle passes a corner or a side without hitting it, in world units.</summary>
    const double Graze = 1e-9;

    readonly record struct Side(Vec Start, Vec Normal, double Offset, double Length);

    readonly Vec[] corners;
    readonly Side[] sides;

    /// <summary>The step in which the polygon was moved last.</summary>
    long movedInStep = -1;

    /// <summary>The polygon's place at the beginning of the step in which it was last moved.</summary>
    (Vec Position, double Angle) before;

    /// <summary>The speed of the last move, in units per second.</summary>
    Vec velocity;

    /// <summary>The speed of the last turn, in radians per second.</summary>
    double spin;

    /// <summary>Makes a polygon from its corners, relative to its position and counter-clockwise.</summary>
    public Polygon(params ReadOnlySpan<Vec> corners)
    {
        this.corners = corners.ToArray();
        sides = new Side[corners.Length];
        UpdateSides();
    }

    public static Polygon Box(double width, double height)
    {
        double x = width / 2, y = height / 2;
        return new(new(-x, -y), new(x, -y), new(x, y), new(-x, y));
    }

    /// <summary>Any object that the owner wants to find again with the polygon.</summary>
    public object? Tag { get; set; }
    public bool IsTrigger { get; set; }
    /// <summary>A bit mask with one or several bits, by which casts choose polygons.</summary>
    public int Layer { get; set; } = 1;

    public Vec Position { get; private set; }
    /// <summary>The rotation in degrees, counter-clockwise.</summary>
    public double Angle { get; private set; }

    /// <summary>The arena that contains the polygon, or null if there's none.</summary>
    public Arena? Arena { get; internal set; }

    /// <summary>The lower left corner of the bounding box.</summary>
    internal Vec Min { get; private set; }
    internal Vec Max { get; private set; }

    /// <summary>
    /// Places the polygon somewhere else. Unlike <see cref="MoveTo"/>, this gives no speed to the discs that the polygon then touches.
    /// </summary>
    public void Place(Vec position, double angle = 0)
    {
        Arena?.Shapes.Remove(this);
        (Position, Angle) = (position, angle);
        UpdateSides();
        Arena?.Shapes.Add(this);
    }

    /// <summary>Moves the polygon. Discs that touch it in the next step are pushed with its speed.</summary>
    public void MoveTo(Vec position, double angle = 0)
    {
        if (Arena != null && movedInStep != Arena.Steps)
        {
            movedInStep = Arena.Steps;
            before = (Position, Angle);
        }
        Place(position, angle);
        velocity = (position - before.Position) * (1 / Clock.Step);
        spin = Math.IEEERemainder(angle - before.Angle, 360) * Math.PI / 180 / Clock.Step;
    }

    /// <summary>Returns the velocity of a point on the polygon.</summary>
    internal Vec VelocityAt(Vec point) => movedInStep == Arena?.Steps ? velocity + (point - Position).Left * spin : default;

    void UpdateSides()
    {
        var turn = Vec.Unit(Angle);
        Min = new(double.MaxValue, double.MaxValue);
        Max = new(double.MinValue, double.MinValue);
        for (int i = 0; i < corners.Length; i++)
        {
            var start = Position + corners[i].TurnedBy(turn);
            var along = (corners[(i + 1) % corners.Length] - corners[i]).TurnedBy(turn);
            var normal = along.Left * (-1 / along.Length);
            sides[i] = new(start, normal, normal.Dot(start), along.Length);
            Min = new(Math.Min(Min.X, start.X), Math.Min(Min.Y, start.Y));
            Max = new(Math.Max(Max.X, start.X), Math.Max(Max.Y, start.Y));
        }
    }

    /// <summary>
    /// Whether a moving circle hits this polygon. A circle that touches the polygon at the start, but doesn't move towards it, doesn't hit
    /// it.
    /// </summary>
    internal bool Meets(Vec from, Vec way, double radius, out Hit hit)
    {
        hit = default;
        // Instead of moving a circle, this grows the polygon by the circle's radius and moves a point.
        double enter = double.NegativeInfinity, distance = double.NegativeInfinity;
        int entered = 0, nearest = 0;
        for (int i = 0; i < sides.Length; i++)
        {
            ref readonly var candidate = ref sides[i];
            double ahead = candidate.Normal.Dot(from) - candidate.Offset - radius, approach = candidate.Normal.Dot(way);
            if (ahead > distance)
            {
                distance = ahead;
                nearest = i;
            }
            if (approach < -Graze)
            {
                double at = -ahead / approach;
                if (at > enter)
                {
                    enter = at;
                    entered = i;
                }
            }
            else if (ahead > 0) return false;
        }
        bool isOutside = distance > 0;
        if (isOutside && enter > 1) return false;

        int face = isOutside ? entered : nearest;
        ref readonly var side = ref sides[face];
        double place = side.Normal.Left.Dot((isOutside ? from + way * enter : from) - side.Start);
        if (place >= 0 && place <= side.Length)
        {
            hit = isOutside ? new(enter, side.Normal, 0) : new(0, side.Normal, -distance);
            return isOutside || hit.Depth > Touching || side.Normal.Dot(way) < -Graze;
        }

        // Beyond the end of the side the circle can only meet the round corner.
        var corner = sides[place < 0 ? face : (face + 1) % sides.Length].Start;
        return MeetsCorner(from - corner, way, radius, isOutside, side.Normal, out hit);
    }

    /// <summary>
    /// Whether a moving circle hits a corner. `from` is the position of the circle's centre relative to the corner. If that's zero, the
    /// circle is pushed out along `normal`.
    /// </summary>
    static bool MeetsCorner(Vec from, Vec way, double radius, bool isOutside, Vec normal, out Hit hit)
    {
        hit = default;
        double gap = from.LengthSquared - radius * radius, closing = from.Dot(way); // the gap is negative if the circle covers the corner
        if (!isOutside && gap < 0)
        {
            double length = from.Length;
            hit = new(0, length > 0 ? from * (1 / length) : normal, radius - length);
            return hit.Depth > Touching || closing < 0;
        }
        // The circle touches the corner where its centre is one radius away from it: the fraction of the way up to there solves a quadratic
        // equation. If the discriminant is this small, the circle passes the corner, or only grazes it.
        double square = way.LengthSquared, discriminant = closing * closing - square * gap;
        if (closing >= 0 || discriminant <= 2 * Graze * radius * square) return false;
        double fraction = Math.Max(0, gap / (Math.Sqrt(discriminant) - closing));
        hit = new(fraction, (from + way * fraction) * (1 / radius), 0);
        return fraction <= 1;
    }
}
