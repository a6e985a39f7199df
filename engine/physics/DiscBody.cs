using System.Numerics;

namespace Zephra.Engine;

/// <summary>Lets its object fly and bounce as a disc while the component is on.</summary>
public sealed class DiscBody(float radius) : Component
{
    Vec before;

    internal Disc Disc { get; } = new() { Radius = radius };
    internal ICollisionListener? Listener { get; private set; }

    public Vector2 Velocity
    {
        get => (Vector2)Disc.Velocity;
        set => Disc.Velocity = value;
    }

    /// <summary>The disc's exact position in the world. The object gets it after the physics steps of the frame.</summary>
    public Vector2 Position
    {
        get => IsOn ? (Vector2)Disc.Position : Owner.WorldPosition;
        set
        {
            before = Disc.Position = value;
            Owner.WorldPosition = value;
        }
    }

    /// <summary>Whether the disc is held in place. A held disc keeps its velocity.</summary>
    public bool IsHeld
    {
        get => Disc.IsHeld;
        set => Disc.IsHeld = value;
    }

    protected internal override void OnEnabled()
    {
        Disc.Tag = this;
        Listener = Owner.GetUpwards<ICollisionListener>();
        before = Disc.Position = Owner.WorldPosition;
        Physics.Add(this);
    }

    protected internal override void OnDisabled()
    {
        Physics.Remove(this);
        Owner.WorldPosition = (Vector2)Disc.Position;
        Owner.DrawnAside = default;
    }

    internal void Remember() => before = Disc.Position;

    internal void MoveObject()
    {
        Owner.WorldPosition = (Vector2)Disc.Position;
        // Frames come between two physics steps, so the object is drawn between its last two positions.
        Owner.DrawnAside = (Vector2)(before - Disc.Position) * (1 - Loop.BetweenSteps) / Owner.ParentScale;
    }
}
