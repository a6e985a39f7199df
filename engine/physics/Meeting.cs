namespace Zephra.Engine;

/// A disc body has met a collider.
public readonly record struct Meeting(DiscBody Body, Collider Collider, Contact Contact);

/// Hears of the meetings of colliders and disc bodies on its object and below it. Anything may be changed in the course of it.
public interface ICollisionListener
{
    /// After the bounce.
    void OnContact(in Meeting meeting) { }

    /// A body has entered a trigger.
    void OnOverlap(in Meeting meeting) { }
}
