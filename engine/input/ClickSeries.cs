using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// A series of quick clicks: at nearly the same place or, as long as nothing has answered, anywhere. A player who clicks twice, or again
/// because nothing seems to happen, means what was there at the first click. Enter, Space and Escape count as clicks, too, whatever they
/// do.
/// </summary>
public sealed class ClickSeries
{
    /// <summary>
    /// In seconds: the longest pause between two clicks of a series. Nobody who clicks again because nothing seems to happen waits longer.
    /// </summary>
    const double Pause = 1.15;

    /// <summary>In seconds: a press that is held for longer isn't a click.</summary>
    const double Click = 0.45;

    /// <summary>In seconds: this long after an answer the player has seen what his click has done.</summary>
    const double Blindness = 3;

    /// <summary>In world units: the largest distance between two clicks at the same place.</summary>
    const float Reach = 0.3f;

    /// <summary>The position of the latest click in the world. Keys don't change it.</summary>
    Vector2? place;

    /// <summary>Whether the latest click was a key. A player who then clicks elsewhere has seen what the key has done.</summary>
    bool isAtKey;

    double last = double.NegativeInfinity;

    /// <summary>The series to which the latest click belongs.</summary>
    internal static ClickSeries Current { get; private set; } = new();

    /// <summary>When the series began, in seconds since the program's start, like all times here.</summary>
    internal double Began { get; private init; } = double.NegativeInfinity;

    /// <summary>The button or other object that has answered last. Further clicks of the series mean this object, too.</summary>
    internal SceneObject? Answered { get; private set; }
    internal double AnsweredAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether a click of the series has taken something from the player.</summary>
    internal bool HasTaken { get; set; }

    /// <summary>
    /// Whether the latest click was a short one, and came so soon after a button's answer that it still means that button, whatever is
    /// there now.
    /// </summary>
    public static bool IsForButton =>
        Current.last - Current.AnsweredAt < Blindness && Clock.SinceStart - Current.last <= Click;

    /// <summary>The series to which a click at this position would belong now.</summary>
    internal static ClickSeries At(Vector2 place) =>
        Current is { Answered: null, isAtKey: false } || Current.place is { } last && Vector2.Distance(place, last) <= Reach ? Latest : New;

    static ClickSeries Latest => Clock.SinceStart - Current.last > Pause ? New : Current;
    static ClickSeries New => new() { Began = Clock.SinceStart };

    internal static void Add(Vector2 at)
    {
        Current = At(at);
        (Current.place, Current.isAtKey, Current.last) = (at, false, Clock.SinceStart);
    }

    /// <summary>
    /// Adds the press of a key. A player who presses any other key than these three, to write or to choose something else, means what is
    /// there now: that ends the series.
    /// </summary>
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
