using System.Numerics;

namespace Zephra.Engine;

/// <summary>A press and all that follows from it until the release.</summary>
public sealed class Touch(Vector2 place, SceneObject? target)
{
    /// <summary>Where the pointer is, in the world.</summary>
    public Vector2 Position { get; internal set; } = place;

    public Vector2 PressedAt { get; } = place;

    /// <summary>From 1, when it has led straight to a side since the press, to -1, when it has led straight up or down.</summary>
    public float Sideways
    {
        get
        {
            var way = Vector2.Abs(Position - PressedAt);
            return way == default ? 0 : (way.X - way.Y) / way.Length();
        }
    }

    /// <summary>What was pressed.</summary>
    public SceneObject? Target { get; } = target;

    /// <summary>It has brought the window back.</summary>
    public bool IsComingBack { get; } = App.IsComingBack;

    /// <summary>Moved too far to be a tap.</summary>
    public bool IsDragged { get; internal set; }

    /// <summary>Can still become a tap: not dragged by anyone, nor used up for something else, such as stopping a list.</summary>
    public bool MayTap { get => field && (!IsDragged || Dragged == null); set; } = true;

    /// <summary>
    /// The component that hears of the drag. Setting another one ends the drag for the former and starts it for the next.
    /// </summary>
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

    /// <summary>Gives the drag to the next one around the one who has it, such as the pages around a list. False: there is none.</summary>
    public bool HandOn()
    {
        if (Dragged == null || Pointer.Around(Dragged) is not { } next) return false;
        Dragged = next;
        return true;
    }
}
