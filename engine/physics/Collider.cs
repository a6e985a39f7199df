using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// A convex shape that discs bounce off. As a trigger, it only notices discs that fly through it. The shape moves with its object.
/// </summary>
public sealed class Collider : Component
{
    /// <summary>
    /// The greatest distance in world units by which an object can move within a frame and still push discs aside. An object that moves
    /// farther was placed somewhere else.
    /// </summary>
    const float MaxMove = 0.5f;

    readonly Vector2[] corners;
    Polygon? polygon;
    Vector2 scale;

    /// <summary>Makes a collider from its corners, relative to the object's pivot and counter-clockwise.</summary>
    public Collider(params Vector2[] corners) => this.corners = corners;

    public static Collider Box(float width, float height, Vector2 middle = default)
    {
        var half = new Vector2(width, height) / 2;
        return new(middle - half, middle + half * new Vector2(1, -1), middle + half, middle + half * new Vector2(-1, 1));
    }

    /// <summary>Creates a regular polygon with a corner on top.</summary>
    public static Collider Round(int corners, float radius) =>
        new([.. Enumerable.Range(0, corners).Select(i => (Vector2)(Vec.Unit(90 + 360.0 / corners * i) * radius))]);

    public bool IsTrigger { get; set; }

    /// <summary>A bit mask with one or several bits, by which casts choose colliders.</summary>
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

    /// <summary>Creates the polygon. It can't be scaled: another scale needs a new one.</summary>
    void Shape()
    {
        if (polygon != null) Physics.Arena.Remove(polygon);
        scale = Owner.WorldScale;
        polygon = new(Array.ConvertAll(corners, corner => (Vec)(corner * scale))) { Tag = this, IsTrigger = IsTrigger, Layer = Layer };
        polygon.Place(Owner.WorldPosition, Owner.WorldRotation);
        Physics.Arena.Add(polygon);
    }

    /// <summary>
    /// Moves the shape to its object at once. Without this call, the shape follows once a frame, before the physics steps.
    /// </summary>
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
        if ((place - polygon.Position).Length > MaxMove) polygon.Place(place, angle);
        else polygon.MoveTo(place, angle);
    }
}
