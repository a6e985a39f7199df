using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Clicks at nearly one place, or anywhere until something answers, each soon after the last. Who clicks twice, or once more because
/// nothing seems to happen, means what was there at the first.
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

    Vector2 place;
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
        Clock.SinceStart - Current.last > Pause || Current.Answered != null && Vector2.Distance(place, Current.place) > Reach
            ? new() { Began = Clock.SinceStart }
            : Current;

    internal static void Add(Vector2 at)
    {
        Current = At(at);
        (Current.place, Current.last) = (at, Clock.SinceStart);
    }

    internal static void Answer(SceneObject? tapped) => (Current.Answered, Current.AnsweredAt) = (tapped, Clock.SinceStart);

    internal static void Reset() => Current = new();
}
