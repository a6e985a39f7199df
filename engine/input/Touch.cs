using System.Numerics;

namespace Zephra.Engine;

/// <summary>A press and all that follows from it until the release.</summary>
public sealed class Touch
{
    /// <summary>In seconds: clicks at one place that follow each other so soon are one decision.</summary>
    const double InARow = 0.3;

    /// <summary>In seconds: an impatient hand clicks once or twice a second, and who looks in between takes longer.</summary>
    const double Calm = 1.2;

    /// <summary>In seconds: so long a click that seems to have done nothing is made again, though something else is there now.</summary>
    const double Habit = 3;

    readonly double begun = Sight.Time;
    readonly bool isOnKnown, isHasty;
    readonly HitMap.Target? hit;

    /// <summary>
    /// What it's for: in a row, what its first click hit that hit anything; from an impatient hand, what was there at its last click. And
    /// what the first one since the hand was calm was for: nothing that had only just come.
    /// </summary>
    readonly HitMap.Target? decided, wanted;

    internal Touch(Vector2 place, Touch? last)
    {
        Position = PressedAt = place;
        var part = Sight.At(place);
        (Target, hit) = (part?.Stop.Owner, part?.Target);
        double sinceLast = last != null && Vector2.Distance(place, last.PressedAt) <= Pointer.TapTolerance
            ? begun - last.begun : double.PositiveInfinity;
        decided = (sinceLast < InARow ? last!.decided : sinceLast < Calm ? last!.hit : null) ?? hit;
        isOnKnown = hit == decided && Sight.Knows(part, place);
        wanted = sinceLast < Calm ? last!.wanted : isOnKnown ? hit : null;
        isHasty = sinceLast < Calm && (last!.HasTapped || hit != wanted) || sinceLast < Habit && hit != last!.hit;
    }

    /// <summary>Where the pointer is, in the world.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressedAt { get; }

    /// <summary>Above 0 when it has led more to a side than up or down since the press, below 0 in the other case.</summary>
    public float Sideways => Math.Abs(Position.X - PressedAt.X) - Math.Abs(Position.Y - PressedAt.Y);

    /// <summary>What was pressed.</summary>
    public SceneObject? Target { get; }

    /// <summary>The player can have decided on what it does: he saw for a while what he presses, or he holds it as long.</summary>
    public bool IsMeant => isOnKnown || IsHeld;

    /// <summary>Long enough to see what it does, and to decide on it.</summary>
    public bool IsHeld => Sight.Time - begun >= Sight.Reaction;

    /// <summary>
    /// Goes on after clicks at this place that have done something, or were for something else: the player has hardly looked at what he
    /// presses now. Who holds or moves it has.
    /// </summary>
    public bool IsHasty => isHasty && !IsHeld && !IsDragged;

    /// <summary>It has become a tap.</summary>
    internal bool HasTapped { get; set; }

    /// <summary>Moved too far to be a tap.</summary>
    public bool IsDragged { get; internal set; }

    /// <summary>Can still become a tap: meant, not dragged by anyone, nor used up for something else, such as stopping a list.</summary>
    public bool MayTap { get => field && IsMeant && (!IsDragged || Dragged == null); set; } = true;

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
