using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// A series of clicks that belong together. If a player double-clicks, or clicks again because nothing seems to happen, all these clicks
/// are meant for the screen that he saw at the first one. So clicks that soon follow each other form a series. Once an object has answered
/// a click, a mouse click elsewhere begins a new series. Enter, Space and Escape count as clicks.
/// </summary>
public sealed class ClickSeries
{
    /// <summary>The longest pause between two clicks of a series, in seconds: players who repeat a click don't wait longer.</summary>
    const double MaxPause = 1.15;

    /// <summary>The longest time for which the mouse button is held in a click, in seconds.</summary>
    const double MaxClickSeconds = 0.45;

    /// <summary>The longest time in which a popup closes after the click that was meant to close it, in seconds.</summary>
    const double MaxClosingSeconds = 0.45;

    /// <summary>The time that a player needs to see what his click has done, in seconds.</summary>
    const double ReactionTime = 2.5;

    /// <summary>The largest distance between two mouse clicks that count as being at the same position, in world units.</summary>
    const float MaxDistance = 0.3f;

    /// <summary>The longest pause in a double click, in seconds.</summary>
    const double QuickPause = 0.5;

    /// <summary>
    /// The largest distance by which the hand slips in a double click, in world units. A click farther away is meant for another position.
    /// </summary>
    const float MaxSlip = 0.6f;

    /// <summary>
    /// The position of the first click that was answered, or of the latest click if none was, in world coordinates. Keys don't change it.
    /// </summary>
    Vector2? place;

    /// <summary>The position of the latest click, which may have slipped.</summary>
    Vector2 latest;

    /// <summary>Whether the latest click was a key. A mouse click elsewhere then begins a new series.</summary>
    bool isByKey;

    double lastClickAt = double.NegativeInfinity;

    /// <summary>The series of the latest click.</summary>
    internal static ClickSeries Current { get; private set; } = new();

    /// <summary>The time of the first click. All times are in seconds since the program's start.</summary>
    internal double Began { get; private init; } = double.NegativeInfinity;

    /// <summary>
    /// The object that was the last to answer a click of this series. Further clicks are meant for it, too. Null if none has answered.
    /// </summary>
    internal SceneObject? Answered { get; private set; }
    internal double AnsweredAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Whether only keys were answered. A mouse click after them is no repetition.</summary>
    bool isByKeyOnly;

    /// <summary>Whether a click of this series has cost the player something.</summary>
    internal bool HasTaken { get; set; }

    /// <summary>
    /// Whether the latest click was meant for a button: one that has answered this click, or has answered an earlier one so recently that
    /// the player couldn't have seen the effect yet. Becomes false when the mouse button is held for longer than a click takes.
    /// </summary>
    public static bool IsForButton => !Current.isByKeyOnly
        && Current.lastClickAt - Current.AnsweredAt < ReactionTime && Clock.SinceStart - Current.lastClickAt <= MaxClickSeconds;

    /// <summary>If the latest click is the second one of a double click, the object that has answered the first one.</summary>
    public static SceneObject? DoubleClicked => Current.lastClickAt - Current.AnsweredAt <= QuickPause ? Current.Answered : null;

    /// <summary>Whether the latest click has just been answered, and hasn't cost anything.</summary>
    public static bool HasJustAnswered => !Current.HasTaken && Current.AnsweredAt >= Current.lastClickAt
        && Clock.SinceStart - Current.AnsweredAt <= MaxClosingSeconds;

    /// <summary>The series to which a click at this position would belong now.</summary>
    internal static ClickSeries At(Vector2 place) =>
        Current.IsNear(place) || Current is { Answered: null, isByKey: false } ? CurrentOrNew : New;

    bool IsNear(Vector2 position) => place is { } meant && (Vector2.Distance(position, latest) <= MaxDistance
        || Vector2.Distance(position, meant) <= (Clock.SinceStart - lastClickAt <= QuickPause ? MaxSlip : MaxDistance));

    static ClickSeries CurrentOrNew => Clock.SinceStart - Current.lastClickAt > MaxPause ? New : Current;
    static ClickSeries New => new() { Began = Clock.SinceStart };

    internal static void Add(Vector2 at)
    {
        Current = At(at);
        if (Current.Answered == null) Current.place = at;
        Current.latest = at;
        Current.isByKey = false;
        Current.lastClickAt = Clock.SinceStart;
    }

    /// <summary>
    /// Adds Enter, Space or Escape as a click. Any other key ends the series: a player who types or moves the focus has seen the current
    /// screen.
    /// </summary>
    internal static void Add(Key key)
    {
        if (key is not (Key.Enter or Key.Space or Key.Escape))
        {
            Reset();
            return;
        }
        Current = CurrentOrNew;
        Current.isByKey = true;
        Current.lastClickAt = Clock.SinceStart;
    }

    /// <summary>Marks the latest click or key as answered by an object.</summary>
    public static void Answer(SceneObject? tapped)
    {
        Current.isByKeyOnly = Current.isByKey && (Current.Answered == null || Current.isByKeyOnly);
        Current.Answered = tapped;
        Current.AnsweredAt = Clock.SinceStart;
    }

    internal static void Reset() => Current = new();
}
