namespace Zephra.Engine;

/// <summary>A contact of a disc body and a collider.</summary>
public readonly record struct Meeting(DiscBody Body, Collider Collider, Contact Contact);

/// <summary>
/// Receives the contacts of the disc bodies and colliders on its object and all objects below it. The methods may change or destroy any
/// object.
/// </summary>
public interface ICollisionListener
{
    /// <summary>Called after the disc has bounced off the collider.</summary>
    void OnContact(in Meeting meeting) { }

    /// <summary>Called when a disc has entered a trigger.</summary>
    void OnOverlap(in Meeting meeting) { }
}
