using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// The arena of the world, which holds all colliders and disc bodies. Objects and their shapes are synchronised once a frame, not once a
/// step.
/// </summary>
public static class Physics
{
    /// <summary>Half the size of the arena's field, which reaches beyond the screen on all sides.</summary>
    static readonly Vector2 reach = new(Canvas.Width / Canvas.PerUnit, View.HalfHeight + 1);

    static readonly List<DiscBody> discs = [];
    static readonly List<Collider> colliders = [];

    public static Arena Arena { get; private set; } = NewArena();

    static Arena NewArena() => new(-reach, reach) { Touched = Touch, Entered = Enter };

    internal static void Add(DiscBody body)
    {
        discs.Add(body);
        Arena.Add(body.Disc);
    }

    internal static void Remove(DiscBody body)
    {
        discs.Remove(body);
        Arena.Remove(body.Disc);
    }

    internal static void Add(Collider collider) => colliders.Add(collider);
    internal static void Remove(Collider collider) => colliders.Remove(collider);

    /// <summary>Called before a frame's physics steps: moves shapes to where their objects are.</summary>
    internal static void FollowObjects()
    {
        for (int i = 0; i < colliders.Count; i++) colliders[i].Follow();
    }

    internal static void Step()
    {
        for (int i = 0; i < discs.Count; i++) discs[i].Remember();
        Arena.Step();
    }

    /// <summary>Called after a frame's physics steps: moves objects to where their discs are.</summary>
    internal static void MoveObjects()
    {
        for (int i = 0; i < discs.Count; i++) discs[i].MoveObject();
    }

    /// <summary>
    /// Notifies the collider's listener, then the disc's. The disc's listener is notified even if the collider's has destroyed the disc.
    /// </summary>
    static void Touch(Disc disc, Contact contact)
    {
        var bodyContact = new BodyContact((DiscBody)disc.Tag!, (Collider)contact.Polygon.Tag!, contact);
        var (struck, flying) = (bodyContact.Collider.Listener, bodyContact.Body.Listener);
        Notify(struck, bodyContact);
        Notify(flying, bodyContact);
    }

    static void Notify(ICollisionListener? listener, in BodyContact bodyContact)
    {
        try
        {
            if (bodyContact.Collider.IsTrigger) listener?.OnOverlap(bodyContact);
            else listener?.OnContact(bodyContact);
        }
        catch (Exception e)
        {
            Log.Error($"{listener} failed", e);
        }
    }

    static void Enter(Disc disc, Contact contact)
    {
        var bodyContact = new BodyContact((DiscBody)disc.Tag!, (Collider)contact.Polygon.Tag!, contact);
        Notify(bodyContact.Collider.Listener, bodyContact);
    }

    /// <summary>
    /// Finds the first collider of the given layers that a moving circle hits. Triggers are left out. If the circle doesn't move, finds one
    /// that it overlaps.
    /// </summary>
    public static Collider? Cast(Vector2 from, Vector2 way, float radius, int layers, out Contact contact) =>
        Arena.Cast(from, way, radius, out contact, layers) ? (Collider)contact.Polygon.Tag! : null;

    internal static void Reset()
    {
        discs.Clear();
        colliders.Clear();
        Arena = NewArena();
    }
}
