using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// The world's own arena, in which colliders stand and disc bodies fly. Objects and shapes are matched once a frame, not once a step.
/// </summary>
public static class Physics
{
    /// <summary>The part of the world that is simulated; nothing flies out of it.</summary>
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

    /// <summary>Before the frame's steps: shapes go where their objects have gone.</summary>
    internal static void FollowObjects()
    {
        for (int i = 0; i < colliders.Count; i++) colliders[i].Follow();
    }

    internal static void Step()
    {
        for (int i = 0; i < discs.Count; i++) discs[i].Remember();
        Arena.Step();
    }

    /// <summary>After the frame's steps: objects go where their discs have flown.</summary>
    internal static void MoveObjects()
    {
        for (int i = 0; i < discs.Count; i++) discs[i].MoveObject();
    }

    /// <summary>First the thing that was hit hears of it, then the body, whatever becomes of either meanwhile.</summary>
    static void Touch(Disc disc, Contact contact)
    {
        var meeting = new Meeting((DiscBody)disc.Tag!, (Collider)contact.Polygon.Tag!, contact);
        var (struck, flying) = (meeting.Collider.Listener, meeting.Body.Listener);
        Tell(struck, meeting);
        Tell(flying, meeting);
    }

    static void Tell(ICollisionListener? listener, in Meeting meeting)
    {
        try
        {
            if (meeting.Collider.IsTrigger) listener?.OnOverlap(meeting);
            else listener?.OnContact(meeting);
        }
        catch (Exception e)
        {
            Log.Error($"{listener} failed", e);
        }
    }

    static void Enter(Disc disc, Contact contact)
    {
        var meeting = new Meeting((DiscBody)disc.Tag!, (Collider)contact.Polygon.Tag!, contact);
        Tell(meeting.Collider.Listener, meeting);
    }

    /// <summary>
    /// The first collider of the given layers that a circle meets on its way, triggers left out. Without a way, one that the circle
    /// overlaps.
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
