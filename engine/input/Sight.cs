using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// What could be clicked lately, and where. A click is meant for what the player saw when he decided on it: on anything that has come,
/// moved there or been uncovered since, it doesn't count.
/// </summary>
static class Sight
{
    /// <summary>In seconds: the hand is that much behind the eye.</summary>
    public const double Reaction = 0.5;

    /// <summary>From one map to the next.</summary>
    const double Interval = 0.05;

    /// <summary>So much nearer to its middle a thing is looked for that pulses, or slides a little.</summary>
    const float Play = 0.15f;

    /// <summary>One after the other; the newest is followed by the oldest.</summary>
    static readonly HitMap[] past = [.. Enumerable.Range(0, (int)(Reaction / Interval) + 2).Select(static _ => new HitMap())];

    static readonly HitMap now = new();
    static int newest;

    /// <summary>Of all frames so far. A hang counts as little as the player could see in it.</summary>
    public static double Time { get; private set; }

    /// <summary>What is topmost at a place in the world now.</summary>
    public static HitMap.Part? At(Vector2 place)
    {
        now.Take();
        return now.At(place);
    }

    /// <summary>Called when a frame has been seen and before anything changes.</summary>
    public static void Remember()
    {
        Time += Clock.FrameDelta;
        if (Time - past[newest].Time < Interval) return;
        newest = (newest + 1) % past.Length;
        past[newest].Take();
    }

    /// <summary>Whether what is topmost at a place has been there for the whole reaction time, or as long as there is anything.</summary>
    public static bool Knows(HitMap.Part? hit, Vector2 place)
    {
        if (hit is not { Target: var target }) return true;
        for (int i = 0; i < past.Length; i++)
        {
            var map = past[(newest + past.Length - i) % past.Length];
            if (map.Time is not { } time) break;
            if (!WasAt(map, target, place)) return false;
            if (Time - time >= Reaction) break;
        }
        return true;
    }

    /// <summary>What the player himself has scrolled to a place wasn't there before, but he saw it come.</summary>
    static bool WasAt(HitMap map, HitMap.Target target, Vector2 place)
    {
        var then = map.At(place, isSeen: true)?.Target;
        return then == target
            || target.List is { } list && map.Time <= list.ScrolledAt && then?.List == list
            || map.At(Vector2.Lerp(place, target.Owner.WorldCenter, Play), isSeen: true)?.Target == target;
    }

    public static void Reset()
    {
        foreach (var map in past) map.Clear();
        now.Clear();
    }
}
