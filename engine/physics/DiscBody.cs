using System.Numerics;

namespace Zephra.Engine;

/// <summary>Lets its object fly as a disc, straight and bouncing, while the component is on.</summary>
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

    /// <summary>The exact place in the world; the object gets there after the frame's steps.</summary>
    public Vector2 Place
    {
        get => IsOn ? (Vector2)Disc.Position : Owner.WorldPosition;
        set
        {
            before = Disc.Position = value;
            Owner.WorldPosition = value;
        }
    }

    /// <summary>Stands still and keeps its velocity.</summary>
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
        // Drawn between the last two steps, since frames and steps don't keep the same time.
        Owner.DrawnAside = (Vector2)(before - Disc.Position) * (1 - Loop.BetweenSteps) / Owner.ParentScale;
    }
}
