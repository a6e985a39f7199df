using System.Collections;
using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// An object in the world: a box with a position, components that give it looks and behaviour, and children. Y points up; one world unit is
/// 100 canvas units.
/// Templates build trees of objects with collection initialisers. The objects only become live when the topmost one gets a parent:
/// <code>new SceneObject("Ball", 0.16f, 0.16f) { new Picture("obj_ball"), new Ball() }</code>
/// </summary>
public sealed class SceneObject : IEnumerable<SceneObject>
{
    static int lastId;

    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    SceneObject? parent;
    List<SceneObject>? byOrder;
    Vector2 position, size, pivot = new(0.5f), offset, grow;
    Anchors anchors = Anchors.Center;
    int order;
    bool active = true;

    public SceneObject(string name, float width = 0, float height = 0)
    {
        Name = name;
        size = grow = new(width, height);
    }

    public string Name { get; set; }

    /// <summary>The object's number, which is unique in this run of the program.</summary>
    public int Id { get; } = ++lastId;

    /// <summary>The names of the object and its ancestors, from the topmost one down, joined by "/".</summary>
    public string Path => parent == null || parent.IsRoot ? Name : $"{parent.Path}/{Name}";

    public override string ToString() => Path;

    // ---- State ----

    /// <summary>Whether this object itself is switched on. See <see cref="IsLive"/> for whether it takes part in the world.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Lifecycle.Refresh(this);
            parent?.Layout?.Change();
        }
    }

    /// <summary>Whether the object is in the world, and it and all its ancestors are switched on.</summary>
    public bool IsLive { get; internal set; }

    /// <summary>
    /// Whether Destroy was called for this object or an ancestor. A destroyed object stays in the world until the end of the frame.
    /// </summary>
    public bool IsDestroyed { get => field || parent is { IsDestroyed: true }; internal set; }

    internal bool IsRoot { get; init; }
    internal Canvas? Canvas;
    internal Fade? Fade;
    internal Clip? Clip;
    internal Layout? Layout;
    internal Control? Control;
    internal bool ParentIsLive => parent is { IsLive: true };

    /// <summary>Takes the object out of the world at the end of this frame.</summary>
    public void Destroy() => Lifecycle.Destroy(this);

    public void DestroyNow() => Lifecycle.DestroyNow(this);

    // ---- Tree ----

    public SceneObject? Parent => parent is { IsRoot: true } ? null : parent;

    public Items<SceneObject> Children => new(children);
    public Items<Component> Components => new(components);

    /// <summary>
    /// Makes the object a child of another one, or of the current scene if no parent is given. With keepWorldPlace, the object stays where
    /// it is on the screen; otherwise it keeps its position relative to the parent.
    /// </summary>
    public void SetParent(SceneObject? to, bool keepWorldPlace = false)
    {
        to ??= World.Scene;
        if (to == parent) return;
        if (to.IsPartOf(this)) throw new InvalidOperationException($"{Path} can't become its own descendant");
        var (place, turn, scale) = keepWorldPlace ? (WorldPosition, WorldRotation, WorldScale) : default;
        parent?.Remove(this);
        parent = to;
        to.children.Add(this);
        to.ChildrenChanged();
        Anchor();
        if (keepWorldPlace)
        {
            var above = to.WorldScale;
            Scale = new(above.X == 0 ? 0 : scale.X / above.X, above.Y == 0 ? 0 : scale.Y / above.Y);
            Rotation = turn - to.WorldRotation;
            WorldPosition = place;
        }
        Lifecycle.Refresh(this);
    }

    /// <summary>Whether this is the other object or one of its descendants.</summary>
    public bool IsPartOf(SceneObject other)
    {
        for (var at = this; at != null; at = at.parent)
            if (at == other) return true;
        return false;
    }

    void Remove(SceneObject child)
    {
        children.Remove(child);
        ChildrenChanged();
    }

    void ChildrenChanged()
    {
        byOrder = null;
        Layout?.Change();
    }

    internal void Detach()
    {
        parent?.Remove(this);
        parent = null;
    }

    /// <summary>
    /// The object's position among its siblings, from 0. Later siblings are drawn over earlier ones of the same <see cref="Order"/>.
    /// </summary>
    public int SiblingIndex
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent == null) return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.ChildrenChanged();
        }
    }

    /// <summary>The order in which siblings are drawn: those with a higher number come later, whatever their index.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value) return;
            order = value;
            if (parent != null) parent.byOrder = null;
        }
    }

    internal List<SceneObject> ChildrenByOrder
    {
        get
        {
            if (byOrder != null) return byOrder;
            byOrder = children;
            for (int i = 1; i < children.Count; i++)
                if (children[i].order < children[i - 1].order)
                    return byOrder = [.. children.OrderBy(c => c.order)];
            return byOrder;
        }
    }

    /// <summary>
    /// Returns the first descendant with this name, or null. All direct children are checked before any deeper descendants.
    /// </summary>
    public SceneObject? Find(string name)
    {
        foreach (var child in children)
            if (child.Name == name) return child;
        foreach (var child in children)
            if (child.Find(name) is { } found) return found;
        return null;
    }

    // ---- Components ----

    public void Add(SceneObject child) => child.SetParent(this);

    public T Add<T>(T component) where T : Component
    {
        component.Owner = this;
        components.Add(component);
        if (IsLive) Lifecycle.Begin(component);
        return component;
    }

    internal void Remove(Component component) => components.Remove(component);

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T { } found && !component.IsDestroyed) return found;
        return null;
    }

    /// <summary>
    /// Returns the component of this type on this object or on the nearest ancestor that has one, or null if there's none.
    /// </summary>
    public T? GetUpwards<T>() where T : class
    {
        for (var at = this; at != null; at = at.parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>
    /// Returns the components of a type on this object and its descendants, in the tree's order. Objects that are switched off are left
    /// out, with all below them, unless withInactive is set.
    /// </summary>
    public IEnumerable<T> All<T>(bool withInactive = false) where T : class
    {
        if (!withInactive && !active) yield break;
        foreach (var component in components.ToArray())
            if (component is T { } found && !component.IsDestroyed) yield return found;
        foreach (var child in children.ToArray())
            foreach (var found in child.All<T>(withInactive)) yield return found;
    }

    // ---- Place ----

    /// <summary>The pivot's position relative to the parent's pivot.</summary>
    public Vector2 Position
    {
        get => position;
        set
        {
            offset += value - position;
            position = value;
        }
    }

    public float X { get => position.X; set => Position = new(value, position.Y); }
    public float Y { get => position.Y; set => Position = new(position.X, value); }

    /// <summary>
    /// The vector from the object's position to the place at which it's drawn. Physics moves objects only every 0.02 s: in the frames
    /// between, this interpolates their movement.
    /// </summary>
    public Vector2 DrawnAside { get; set; }

    /// <summary>Degrees added to the rotation when the object is drawn, like <see cref="DrawnAside"/>.</summary>
    public float DrawnTurned { get; set; }

    /// <summary>Puts the object on its parent's pivot, neither turned nor scaled.</summary>
    public void SetDefault() => (Position, Rotation, Scale) = (default, 0, Vector2.One);

    /// <summary>The object's rotation in degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    public Vector2 Size
    {
        get => size;
        set
        {
            grow += value - size;
            Anchor();
        }
    }

    public float Width { get => size.X; set => Size = new(value, size.Y); }
    public float Height { get => size.Y; set => Size = new(size.X, value); }

    /// <summary>
    /// The point of the box that is at <see cref="Position"/>, and around which the object turns and scales: (0, 0) is the lower left
    /// corner, (1, 1) the upper right one.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            Anchor();
            AnchorChildren();
        }
    }

    public Anchors Anchors
    {
        get => anchors;
        set
        {
            anchors = value;
            Anchor();
        }
    }

    /// <summary>
    /// The vector from the anchor point to the pivot. The anchor point lies in the part of the parent's box that <see cref="Anchors"/>
    /// describes, at the same relative position as the pivot in the object's own box.
    /// </summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            offset = value;
            Anchor();
        }
    }

    /// <summary>
    /// The difference between the size of the object's box and the size of the part of the parent's box that <see cref="Anchors"/>
    /// describes. Without stretching anchors, it's the whole size of the object's box.
    /// </summary>
    public Vector2 Grow
    {
        get => grow;
        set
        {
            grow = value;
            Anchor();
        }
    }

    /// <summary>The lower left corner relative to the pivot.</summary>
    public Vector2 Corner => -size * pivot;

    /// <summary>Computes the position and size from the anchors, and updates the children if the size has changed.</summary>
    void Anchor()
    {
        var (boxAt, box) = parent == null ? (Vector2.Zero, Vector2.Zero) : (parent.Corner, parent.size);
        var min = boxAt + box * anchors.Min;
        var span = box * (anchors.Max - anchors.Min);
        position = min + span * pivot + offset;
        var before = size;
        size = span + grow;
        if (size == before) return;
        AnchorChildren();
        Layout?.Change();
        parent?.Layout?.Change();
    }

    void AnchorChildren()
    {
        foreach (var child in children) child.Anchor();
    }

    /// <summary>
    /// The matrix that turns coordinates relative to this object's pivot into coordinates relative to the parent's pivot.
    /// </summary>
    public Matrix3x2 ToParent
    {
        get
        {
            var matrix = Rotation == 0
                ? Matrix3x2.CreateScale(Scale)
                : Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation * MathF.PI / 180);
            matrix.Translation = position;
            return matrix;
        }
    }

    public Matrix3x2 ToWorld
    {
        get
        {
            var matrix = ToParent;
            for (var above = parent; above != null; above = above.parent) matrix *= above.ToParent;
            return matrix;
        }
    }

    public Vector2 WorldPosition
    {
        get => parent == null ? position : Vector2.Transform(position, parent.ToWorld);
        set => Position = parent != null && Matrix3x2.Invert(parent.ToWorld, out var inverse) ? Vector2.Transform(value, inverse) : value;
    }

    /// <summary>The middle of the box, wherever the pivot is.</summary>
    public Vector2 WorldCenter => Vector2.Transform(Corner + size / 2, ToWorld);

    public float WorldRotation => Rotation + (parent?.WorldRotation ?? 0);
    internal Vector2 ParentScale => parent?.WorldScale ?? Vector2.One;
    public Vector2 WorldScale => parent == null ? Scale : Scale * parent.WorldScale;

    /// <summary>
    /// Turns a position in the world into one relative to this object's pivot. The result is NaN if the object's scale is 0.
    /// </summary>
    public Vector2 FromWorld(Vector2 place) =>
        Matrix3x2.Invert(ToWorld, out var inverse) ? Vector2.Transform(place, inverse) : new(float.NaN);

    /// <summary>Whether a position in the world is inside the box or the margin around it.</summary>
    public bool Covers(Vector2 place, float margin = 0) => Holds(FromWorld(place) - Corner, new(margin));

    /// <summary>Whether a position relative to the lower left corner is inside the box or the margin around it.</summary>
    internal bool Holds(Vector2 place, Vector2 margin = default) =>
        place.X >= -margin.X && place.Y >= -margin.Y && place.X <= size.X + margin.X && place.Y <= size.Y + margin.Y;

    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => children.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => children.GetEnumerator();
}
