using System.Diagnostics;

namespace Zephra.Engine;

/// <summary>All clocks of the game. Tests move them by hand.</summary>
public static class Clock
{
    /// <summary>The game time between two physics steps, in seconds.</summary>
    public const double Step = 0.02;

    /// <summary>The time from the start of the process until this clock was first used.</summary>
    static readonly TimeSpan before = DateTime.Now - Process.GetCurrentProcess().StartTime;

    static readonly Stopwatch sinceFirstUse = Stopwatch.StartNew();

    /// <summary>The time by which frames have moved the clocks since <see cref="SetManual"/>, in seconds.</summary>
    static double movedBy;

    static DateTime? wall;

    /// <summary>
    /// The speed of game time: 2 is twice as fast as real time. At a higher speed, a frame has more physics steps, but each step is as long
    /// as before. The speed mustn't be 0 during a level: all waits would hang.
    /// </summary>
    public static float Scale { get; set; } = 1;

    /// <summary>The game time since the program's start, in seconds. It passes faster while the game is played faster.</summary>
    public static double Game { get; private set; }

    /// <summary>The game time since the last frame, in seconds.</summary>
    public static float GameDelta { get; private set; }

    /// <summary>
    /// The real time since the last frame, in seconds. It has an upper limit, so that the game doesn't jump after a hang.
    /// </summary>
    public static float FrameDelta { get; private set; }

    /// <summary>The number of frames so far.</summary>
    public static long Frame { get; private set; }

    /// <summary>
    /// Real seconds since the program's start. This clock never jumps. It stands still while the computer sleeps, except on Windows.
    /// </summary>
    public static double SinceStart => IsManual ? movedBy : (before + sinceFirstUse.Elapsed).TotalSeconds;

    /// <summary>Real seconds since some fixed moment, including the time for which the computer slept. This clock never jumps.</summary>
    public static double WithSleep => IsManual ? movedBy : Uptime.Seconds;

    /// <summary>The computer's date and time. It jumps, in either direction, when somebody sets the clock.</summary>
    public static DateTime UtcNow => (wall ?? DateTime.UtcNow) + WallMovedBy;

    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>The time by which <see cref="MoveWall"/> has moved the date and time so far.</summary>
    public static TimeSpan WallMovedBy { get; private set; }

    /// <summary>Whether the clocks move only with the frames, as in tests.</summary>
    public static bool IsManual { get; private set; }

    internal static void NextFrame(double seconds)
    {
        Frame++;
        FrameDelta = (float)seconds;
        GameDelta = FrameDelta * Scale;
        Game += GameDelta;
        if (!IsManual) return;
        movedBy += seconds;
        wall += TimeSpan.FromSeconds(seconds);
    }

    /// <summary>Lets only frames move the clocks from now on. The date and time begin with the given ones.</summary>
    public static void SetManual(DateTime utcNow)
    {
        IsManual = true;
        wall = utcNow;
        WallMovedBy = default;
        movedBy = 0;
    }

    /// <summary>Sets the date and time forward or back, as a player may do during the game.</summary>
    public static void MoveWall(TimeSpan by) => WallMovedBy += by;

    internal static void Reset()
    {
        Scale = 1;
        Game = 0;
        GameDelta = FrameDelta = 0;
        Frame = 0;
    }
}
