using System.Diagnostics;

namespace Zephra.Engine;

/// <summary>The times of the game, each with one source; a test moves them by hand.</summary>
public static class Clock
{
    /// <summary>Seconds between two physics steps, whatever the time scale.</summary>
    public const double Step = 0.02;

    /// <summary>The program's first moments, before there was this clock.</summary>
    static readonly TimeSpan before = DateTime.Now - Process.GetCurrentProcess().StartTime;

    /// <summary>How fast all goes after Hurry, and for how many real seconds.</summary>
    const float Haste = 4, HasteSeconds = 0.8f;

    static readonly Stopwatch sinceStart = Stopwatch.StartNew();
    static double movedBy, hasteLeft;
    static DateTime? wall;

    /// <summary>How fast game time runs; the loop then repeats steps, it never lengthens them. Never 0 in play: waits would hang.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>For a moment game time runs faster than Scale says: the player has seen enough of what he has to wait for.</summary>
    public static void Hurry() => hasteLeft = HasteSeconds;

    public static void StopHurrying() => hasteLeft = 0;

    internal static float Pace => hasteLeft > 0 ? Scale * Haste : Scale;

    /// <summary>Game time: scaled seconds of all frames so far.</summary>
    public static double Game { get; private set; }

    /// <summary>Game time that this frame takes.</summary>
    public static float GameDelta { get; private set; }

    /// <summary>Frame time: real seconds since the last frame, unscaled.</summary>
    public static float FrameDelta { get; private set; }

    /// <summary>Frames so far.</summary>
    public static long Frame { get; private set; }

    /// <summary>Monotonic real seconds since the program's start.</summary>
    public static double SinceStart => IsManual ? movedBy : (before + sinceStart.Elapsed).TotalSeconds;

    /// <summary>Monotonic real seconds from any moment on, also those in which the computer sleeps.</summary>
    public static double WithSleep => IsManual ? movedBy : Uptime.Seconds;

    /// <summary>The wall clock. It may jump, in either direction.</summary>
    public static DateTime UtcNow => (wall ?? DateTime.UtcNow) + WallMovedBy;

    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>Time passes only by frames: for tests and pictures.</summary>
    public static bool IsManual { get; private set; }

    internal static void NextFrame(double seconds)
    {
        Frame++;
        FrameDelta = (float)seconds;
        hasteLeft -= seconds;
        GameDelta = FrameDelta * Pace;
        Game += GameDelta;
        if (!IsManual) return;
        movedBy += seconds;
        wall += TimeSpan.FromSeconds(seconds);
    }

    /// <summary>From now on frames alone move the clocks; the wall clock starts at the given time.</summary>
    public static void SetManual(DateTime utcNow)
    {
        IsManual = true;
        wall = utcNow;
        WallMovedBy = default;
        movedBy = 0;
    }

    /// <summary>Turns the wall clock, as a player may in the middle of the game.</summary>
    public static void MoveWall(TimeSpan by) => WallMovedBy += by;

    /// <summary>By how much it was turned.</summary>
    public static TimeSpan WallMovedBy { get; private set; }

    internal static void Reset()
    {
        Scale = 1;
        hasteLeft = 0;
        Game = 0;
        GameDelta = FrameDelta = 0;
        Frame = 0;
    }
}
