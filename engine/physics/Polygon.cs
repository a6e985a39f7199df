namespace Zephra.Engine;

/// <summary>A convex shape that discs bounce off or, as a trigger, that they notice when they enter it.</summary>
public sealed class Polygon
{
    /// <summary>How deep a circle may be in a shape and still only touch it: what rounding leaves after a bounce.</summary>
    const double Touching = 1e-7;

    /// <summary>A circle that would dip into a corner or a side by less than this passes it.</summary>
    const double Graze = 1e-9;

    readonly record struct Side(Vec Start, Vec Normal, double Offset, double Length);

    readonly Vec[] corners;
    readonly Side[] sides;

    /// <summary>The step in which it was last moved, from where, and how fast: units and radians a second.</summary>
    long movedInStep = -1;
    (Vec Position, double Angle) before;
    Vec velocity;
    double spin;

    /// <summary>The corners stand around the shape's own origin, counter-clockwise.</summary>
    public Polygon(params ReadOnlySpan<Vec> corners)
    {
        this.corners = corners.ToArray();
        sides = new Side[corners.Length];
        Settle();
    }

    public static Polygon Box(double width, double height)
    {
        double x = width / 2, y = height / 2;
        return new(new(-x, -y), new(x, -y), new(x, y), new(-x, y));
    }

    /// <summary>The owner's own mark.</summary>
    public object? Tag { get; set; }
    public bool IsTrigger { get; set; }
    /// <summary>One bit, or several, that casts choose by.</summary>
    public int Layer { get; set; } = 1;

    public Vec Position { get; private set; }
    /// <summary>Degrees, counter-clockwise.</summary>
    public double Angle { get; private set; }

    /// <summary>Where it is solid; null while it is switched off.</summary>
    public Arena? Arena { get; internal set; }

    /// <summary>The corners' bounding box.</summary>
    internal Vec Min { get; private set; }
    internal Vec Max { get; private set; }

    /// <summary>Puts the shape somewhere else, without a push to what is there.</summary>
    public void Place(Vec position, double angle = 0)
    {
        Arena?.Shapes.Remove(this);
        (Position, Angle) = (position, angle);
        Settle();
        Arena?.Shapes.Add(this);
    }

    /// <summary>Moves the shape: discs that touch it in the next step feel its speed.</summary>
    public void MoveTo(Vec position, double angle = 0)
    {
        if (Arena != null && movedInStep != Arena.Steps) (movedInStep, before) = (Arena.Steps, (Position, Angle));
        Place(position, angle);
        velocity = (position - before.Position) * (1 / Clock.Step);
        spin = Math.IEEERemainder(angle - before.Angle, 360) * Math.PI / 180 / Clock.Step;
    }

    /// <summary>How fast the shape moves at a point of it.</summary>
    internal Vec VelocityAt(Vec point) =>
        movedInStep == Arena?.Steps ? velocity + (point - Position).Left * spin : default;

    void Settle()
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

    /// <summary>Does a circle on its way meet this shape? One that only touches it at the start and doesn't come closer does not.</summary>
    internal bool Meets(Vec from, Vec way, double radius, out Hit hit)
    {
        hit = default;
        // First as if the circle were a point and every side stood further out by the radius.
        double enter = double.NegativeInfinity, distance = double.NegativeInfinity;
        int entered = 0, nearest = 0;
        for (int i = 0; i < sides.Length; i++)
        {
            ref readonly var candidate = ref sides[i];
            double ahead = candidate.Normal.Dot(from) - candidate.Offset - radius, approach = candidate.Normal.Dot(way);
            if (ahead > distance) (distance, nearest) = (ahead, i);
            if (approach < -Graze)
            {
                double at = -ahead / approach;
                if (at > enter) (enter, entered) = (at, i);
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

        // Beside the side's end only the round corner counts.
        var fromCorner = from - sides[place < 0 ? face : (face + 1) % sides.Length].Start;
        double gap = fromCorner.LengthSquared - radius * radius, closing = fromCorner.Dot(way);
        if (!isOutside && gap < 0)
        {
            double length = fromCorner.Length;
            hit = new(0, length > 0 ? fromCorner * (1 / length) : side.Normal, radius - length);
            return hit.Depth > Touching || closing < 0;
        }
        double square = way.LengthSquared, root = closing * closing - square * gap;
        if (closing >= 0 || root <= 2 * Graze * radius * square) return false;
        double fraction = Math.Max(0, gap / (Math.Sqrt(root) - closing));
        hit = new(fraction, (fromCorner + way * fraction) * (1 / radius), 0);
        return fraction <= 1;
    }
}
