using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Clicks at nearly one place, each soon after the last. Who clicks twice, or once more because nothing seems to happen, means what was
/// there at the first.
/// </summary>
public static class ClickSeries
{
    /// <summary>In seconds, from click to click.</summary>
    const double Pause = 0.7;

    /// <summary>In the world, from click to click.</summary>
    const float Reach = 0.3f;

    static Vector2 place;
    static double last = double.NegativeInfinity;

    /// <summary>When the latest series began, in seconds since the program's start.</summary>
    public static double Began { get; private set; } = double.NegativeInfinity;

    /// <summary>It began on a button, or on something else that is tapped.</summary>
    public static bool IsForButton { get; private set; }

    /// <summary>The next click begins another one.</summary>
    internal static bool IsOver => Clock.SinceStart - last > Pause;

    internal static void Add(Vector2 at, bool isForButton)
    {
        if (IsOver || Vector2.Distance(at, place) > Reach) (Began, IsForButton) = (Clock.SinceStart, isForButton);
        (last, place) = (Clock.SinceStart, at);
    }

    internal static void Reset()
    {
        last = Began = double.NegativeInfinity;
        IsForButton = false;
    }
}
