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

    /// <summary>In seconds, between the two clicks of one that is done twice.</summary>
    const double DoubleClick = 0.45;

    /// <summary>In the world, from click to click.</summary>
    const float Reach = 0.3f;

    static Vector2 place;
    static double last = double.NegativeInfinity;

    /// <summary>When the latest series began, in seconds since the program's start.</summary>
    internal static double Began { get; private set; } = double.NegativeInfinity;

    /// <summary>The button, or what else is tapped, on which it began.</summary>
    internal static SceneObject? Target { get; private set; }

    /// <summary>The latest click hit something that is tapped, or is the second half of a double click on that.</summary>
    public static bool IsForButton { get; private set; }

    /// <summary>The next click begins another one.</summary>
    internal static bool IsOver => Clock.SinceStart - last > Pause;

    internal static void Add(Vector2 at, SceneObject? target)
    {
        bool isNear = Vector2.Distance(at, place) <= Reach;
        if (IsOver || !isNear) (Began, Target) = (Clock.SinceStart, target);
        IsForButton = target != null || IsForButton && isNear && Clock.SinceStart - last <= DoubleClick;
        (last, place) = (Clock.SinceStart, at);
    }

    internal static void Reset()
    {
        last = Began = double.NegativeInfinity;
        Target = null;
        IsForButton = false;
    }
}
