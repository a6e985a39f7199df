using System.Numerics;

namespace Zephra.Engine;

/// A press and all that follows from it until the release.
public sealed class Touch
{
    /// Where the pointer is, in the world.
    public Vector2 Position { get; internal set; }

    public Vector2 PressedAt { get; internal init; }

    /// Above 0 when it has led more to a side than up or down since the press, below 0 in the other case.
    public float Sideways => Math.Abs(Position.X - PressedAt.X) - Math.Abs(Position.Y - PressedAt.Y);

    /// What was pressed.
    public SceneObject? Target { get; internal init; }

    /// Moved too far to be a tap.
    public bool IsDragged { get; internal set; }

    /// Can still become a tap: not dragged by anyone, nor used up for something else, such as stopping a list.
    public bool MayTap { get => field && (!IsDragged || Dragged == null); set; } = true;

    /// The component that hears of the drag. Setting another one ends the drag for the former and starts it for the next.
    public IDraggable? Dragged
    {
        get;
        set
        {
            if (field == value) return;
            if (IsDragged) Pointer.Tell(field, d => d.OnDragEnd(this));
            field = value;
            if (IsDragged) Pointer.Tell(value, d => d.OnDragStart(this));
        }
    }

    /// Gives the drag to the next one around the one who has it, such as the pages around a list. False: there is none.
    public bool HandOn()
    {
        if (Dragged == null || Pointer.Around(Dragged) is not { } next) return false;
        Dragged = next;
        return true;
    }
}
