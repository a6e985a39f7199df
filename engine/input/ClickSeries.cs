using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Quick clicks that all mean the same button. A player who double-clicks, or clicks again because nothing seems to happen, means the
/// button that he saw at the first click, not the one that has just appeared in its place. A click belongs to the series if it comes soon
/// after the last one and near it. It may be anywhere as long as no button has answered. Enter, Space and Escape count as clicks, too.
/// </summary>
public sealed class ClickSeries
{
    /// <summary>
    /// The longest time between two clicks of a series, in seconds. Players who click again because nothing seems to happen don't wait
    /// longer.
    /// </summary>
    const double Pause = 1.15;

    /// <summary>The longest time from pressing to releasing a click, in seconds.</summary>
    const double Click = 0.45;

    /// <summary>For this many seconds after a button has answered, the player may not have noticed it yet.</summary>
    const double Blindness = 3;

    /// <summary>The greatest distance between two clicks of a series, in world units.</summary>
    const float Reach = 0.3f;

    /// <summary>The position of the latest click in the world. Key presses don't change it.</summary>
    Vector2? place;

    /// <summary>
    /// Whether the latest click was a key press. A player who then clicks elsewhere with the mouse has seen what the key did.
    /// </summary>
    bool isAtKey;

    double last = double.NegativeInfinity;

    /// <summary>The series that the latest click belongs to.</summary>
    internal static ClickSeries Current { get; private set; } = new();

    /// <summary>The time of the first click, in seconds since the program's start, like all times in this class.</summary>
    internal double Began { get; private init; } = double.NegativeInfinity;

    /// <summary>
    /// The button or other object that answered the last answered click. Further clicks are meant for it, too. Null if none has answered.
    /// </summary>
    internal SceneObject? Answered { get; private set; }
    internal double AnsweredAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether a click of this series has taken something from the player.</summary>
    internal bool HasTaken { get; set; }

    /// <summary>Whether the latest click is a short one that is still meant for a button, even if something else is there now.</summary>
    public static bool IsForButton =>
        Current.last - Current.AnsweredAt < Blindness && Clock.SinceStart - Current.last <= Click;

    /// <summary>The series that a click at this position in the world would belong to now.</summary>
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
    /// Any key but Enter, Space and Escape ends the series: a player who writes or chooses something else means what is there now.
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
