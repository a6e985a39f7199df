using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Clicks at nearly one place, each soon after the last. Who clicks twice, or once more because nothing seems to happen, means what was
/// there at the first.
/// </summary>
public static class ClickSeries
{
    /// <summary>In seconds, from click to click: longer than anybody waits who clicks again because nothing seems to happen.</summary>
    const double Pause = 1.15;

    /// <summary>In seconds: who holds the button longer doesn't click.</summary>
    const double Click = 0.45;

    /// <summary>In seconds: so long after its first click the player has seen what that has done.</summary>
    const double Blindness = 3;

    /// <summary>In the world, from click to click.</summary>
    const float Reach = 0.3f;

    static Vector2 place;
    static double last = double.NegativeInfinity;

    /// <summary>When the latest series began, in seconds since the program's start.</summary>
    internal static double Began { get; private set; } = double.NegativeInfinity;

    /// <summary>The button, or what else is tapped, that has answered it. Further clicks mean that, too.</summary>
    internal static SceneObject? Answered { get; set; }

    /// <summary>It has taken something from the player.</summary>
    internal static bool HasTaken { get; set; }

    /// <summary>The next click begins another one.</summary>
    internal static bool IsOver => Clock.SinceStart - last > Pause;

    /// <summary>The latest click is a short one that still means a button, whatever is there now.</summary>
    public static bool IsForButton => Answered != null && last - Began < Blindness && Clock.SinceStart - last <= Click;

    internal static void Add(Vector2 at)
    {
        if (IsOver || Vector2.Distance(at, place) > Reach) (Began, Answered, HasTaken) = (Clock.SinceStart, null, false);
        (last, place) = (Clock.SinceStart, at);
    }

    internal static void Reset()
    {
        last = Began = double.NegativeInfinity;
        (Answered, HasTaken) = (null, false);
    }
}
