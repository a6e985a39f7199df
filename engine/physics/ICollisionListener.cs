namespace Zephra.Engine;

/// <summary>
/// Receives the contacts of the colliders and disc bodies on its object. It also receives those on descendants that have no nearer
/// listener. During a call, it may change, add and destroy any objects.
/// </summary>
public interface ICollisionListener
{
    /// <summary>Called after the disc has bounced off the collider.</summary>
    void OnContact(in BodyContact contact) { }

    /// <summary>Called when a disc has entered a trigger. Only the trigger's listener is called, not the disc's.</summary>
    void OnOverlap(in BodyContact contact) { }
}

/// <summary>A disc body and the collider that it touches.</summary>
public readonly record struct BodyContact(DiscBody Body, Collider Collider, Contact Geometry);
