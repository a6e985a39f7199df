namespace Zephra.Engine;

/// <summary>A disc body has met a collider.</summary>
public readonly record struct Meeting(DiscBody Body, Collider Collider, Contact Contact);

/// <summary>
/// Hears of the meetings of colliders and disc bodies on its object and below it. Anything may be changed in the course of it.
/// </summary>
public interface ICollisionListener
{
    /// <summary>After the bounce.</summary>
    void OnContact(in Meeting meeting) { }

    /// <summary>A body has entered a trigger.</summary>
    void OnOverlap(in Meeting meeting) { }
}
