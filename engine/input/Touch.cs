using System.Numerics;

namespace Zephra.Engine;

/// <summary>A press, from its beginning to its release.</summary>
public sealed class Touch(Vector2 place, SceneObject? target, PointerButton button = default)
{
    public PointerButton Button => button;

    /// <summary>The pointer's position in the world.</summary>
    public Vector2 Position { get; internal set; } = place;

    public Vector2 PressedAt { get; } = place;

    /// <summary>The direction of the movement since the press: 1 for straight sideways, -1 for straight up or down.</summary>
    public float Sideways
    {
        get
        {
            var way = Vector2.Abs(Position - PressedAt);
            return way == default ? 0 : (way.X - way.Y) / way.Length();
        }
    }

    /// <summary>The object that was pressed.</summary>
    public SceneObject? Target { get; } = target;

    /// <summary>Whether the pointer has moved too far for a tap.</summary>
    public bool IsDragged { get; internal set; }

    /// <summary>
    /// Whether the press can still become a tap: it drags nothing, and hasn't had another effect, such as stopping a list that was
    /// scrolling.
    /// </summary>
    public bool MayTap { get => field && (!IsDragged || Dragged == null); set; } = true;

    /// <summary>
    /// The component that gets the drag. Setting another one ends the drag for the old component and begins it for the new one.
    /// </summary>
    public IDraggable? Dragged
    {
        get;
        set
        {
            if (field == value) return;
            if (IsDragged) Pointer.Notify(field, d => d.OnDragEnd(this));
            field = value;
            if (IsDragged) Pointer.Notify(value, d => d.OnDragStart(this));
        }
    }

    /// <summary>
    /// Passes the drag on to the next draggable component around the current one, as from a list to the pages around it. Returns false if
    /// there's none.
    /// </summary>
    public bool HandOn()
    {
        if (Dragged == null || Pointer.Around(Dragged) is not { } next) return false;
        Dragged = next;
        return true;
    }
}
