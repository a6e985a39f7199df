using System.Numerics;

namespace Zephra.Engine;

/// Makes a convex part of its object solid for disc bodies, or lets them notice it. It goes where the object goes.
public sealed class Collider : Component
{
    /// Moved farther than this within a frame, an object has been put somewhere else and pushes nothing aside.
    const float LongestMove = 0.5f;

    readonly Vector2[] corners;
    Polygon? polygon;
    Vector2 scale;

    /// The corners stand around the object's pivot, counter-clockwise.
    public Collider(params Vector2[] corners) => this.corners = corners;

    public static Collider Box(float width, float height, Vector2 middle = default)
    {
        var half = new Vector2(width, height) / 2;
        return new(middle - half, middle + half * new Vector2(1, -1), middle + half, middle + half * new Vector2(-1, 1));
    }

    /// A regular polygon with a corner on top.
    public static Collider Round(int corners, float radius) =>
        new([.. Enumerable.Range(0, corners).Select(i => (Vector2)(Vec.Unit(90 + 360.0 / corners * i) * radius))]);

    public bool IsTrigger { get; set; }

    /// One bit or several, that casts choose by.
    public int Layer
    {
        get;
        set
        {
            field = value;
            if (polygon != null) polygon.Layer = value;
        }
    } = 1;

    internal ICollisionListener? Listener { get; private set; }

    protected internal override void OnEnabled()
    {
        Listener = Owner.GetUpwards<ICollisionListener>();
        Physics.Add(this);
        Shape();
    }

    protected internal override void OnDisabled()
    {
        Physics.Remove(this);
        Physics.Arena.Remove(polygon!);
    }

    /// Polygons have a size of their own, so another scale takes another polygon.
    void Shape()
    {
        if (polygon != null) Physics.Arena.Remove(polygon);
        scale = Owner.WorldScale;
        polygon = new(Array.ConvertAll(corners, corner => (Vec)(corner * scale))) { Tag = this, IsTrigger = IsTrigger, Layer = Layer };
        polygon.Place(Owner.WorldPosition, Owner.WorldRotation);
        Physics.Arena.Add(polygon);
    }

    /// For code that moves the object between two steps of one frame; otherwise it happens by itself.
    public void Follow()
    {
        if (polygon == null || !IsOn) return;
        if (Owner.WorldScale != scale)
        {
            Shape();
            return;
        }
        Vec place = Owner.WorldPosition;
        float angle = Owner.WorldRotation;
        if (place == polygon.Position && angle == polygon.Angle) return;
        if ((place - polygon.Position).Length > LongestMove) polygon.Place(place, angle);
        else polygon.MoveTo(place, angle);
    }
}
