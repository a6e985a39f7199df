using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Clicks at nearly one place, or anywhere until something answers, each soon after the last. Who clicks twice, or once more because
/// nothing seems to happen, means what was there at the first. Keys that press something click, too, whatever hears them.
/// </summary>
public sealed class ClickSeries
{
    /// <summary>In seconds, from click to click: longer than anybody waits who clicks again because nothing seems to happen.</summary>
    const double Pause = 1.15;

    /// <summary>In seconds: who holds the button longer doesn't click.</summary>
    const double Click = 0.45;

    /// <summary>In seconds: so long after an answer the player has seen what his click has done.</summary>
    const double Blindness = 3;

    /// <summary>In the world, from click to click.</summary>
    const float Reach = 0.3f;

    /// <summary>Of the latest click, in the world. Keys leave it as it is.</summary>
    Vector2? place;

    /// <summary>A key was the latest: who then clicks elsewhere has seen what it has done.</summary>
    bool isAtKey;

    double last = double.NegativeInfinity;

    /// <summary>The one that the latest click belongs to.</summary>
    internal static ClickSeries Current { get; private set; } = new();

    /// <summary>In seconds since the program's start, as all times here.</summary>
    internal double Began { get; private init; } = double.NegativeInfinity;

    /// <summary>The button, or what else is tapped, that was the last to answer. Further clicks mean that, too.</summary>
    internal SceneObject? Answered { get; private set; }
    internal double AnsweredAt { get; private set; } = double.NegativeInfinity;

    /// <summary>It has taken something from the player.</summary>
    internal bool HasTaken { get; set; }

    /// <summary>The latest click is a short one that still means a button, whatever is there now.</summary>
    public static bool IsForButton =>
        Current.last - Current.AnsweredAt < Blindness && Clock.SinceStart - Current.last <= Click;

    /// <summary>The one that a click there would belong to now.</summary>
    internal static ClickSeries At(Vector2 place) =>
        Current is { Answered: null, isAtKey: false } || Current.place is { } last && Vector2.Distance(place, last) <= Reach ? Latest : New;

    static ClickSeries Latest => Clock.SinceStart - Current.last > Pause ? New : Current;
    static ClickSeries New => new() { Began = Clock.SinceStart };

    internal static void Add(Vector2 at)
    {
        Current = At(at);
        (Current.place, Current.isAtKey, Current.last) = (at, false, Clock.SinceStart);
    }

    /// <summary>Who presses any other key, to write or to choose something else, means what is there now.</summary>
    internal static void Add(Key key)
    {
        if (key is not (Key.Enter or Key.Space or Key.Escape))
        {
            Reset();
            return;
        }
        Current = Latest;
        (Current.isAtKey, Current.last) = (true, Clock.SinceStart);
    }

    internal static void Answer(SceneObject? tapped) => (Current.Answered, Current.AnsweredAt) = (tapped, Clock.SinceStart);

    internal static void Reset() => Current = new();
}
