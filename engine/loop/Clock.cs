using System.Diagnostics;

namespace Zephra.Engine;

/// The four times of the game, each with one source; a test moves them by hand.
public static class Clock
{
    /// Seconds between two physics steps, whatever the time scale.
    public const double Step = 0.02;

    /// The program's first moments, before there was this clock.
    static readonly TimeSpan before = DateTime.Now - Process.GetCurrentProcess().StartTime;

    /// How fast all goes after Hurry, and for how many real seconds.
    const float Haste = 4, HasteSeconds = 0.8f;

    static readonly Stopwatch sinceStart = Stopwatch.StartNew();
    static double movedBy, hasteLeft;
    static DateTime? wall;

    /// How fast game time runs; the loop then repeats steps, it never lengthens them. Never 0 in play: waits would hang.
    public static float Scale { get; set; } = 1;

    /// For a moment game time runs faster than Scale says: the player has seen enough of what he has to wait for.
    public static void Hurry() => hasteLeft = HasteSeconds;

    public static void StopHurrying() => hasteLeft = 0;

    internal static float Pace => hasteLeft > 0 ? Scale * Haste : Scale;

    /// Game time: scaled seconds of all frames so far.
    public static double Game { get; private set; }

    /// Game time that this frame takes.
    public static float GameDelta { get; private set; }

    /// Frame time: real seconds since the last frame, unscaled.
    public static float FrameDelta { get; private set; }

    /// Frames so far.
    public static long Frame { get; private set; }

    /// Monotonic real seconds since the program's start.
    public static double SinceStart => IsManual ? movedBy : (before + sinceStart.Elapsed).TotalSeconds;

    /// Monotonic real seconds from any moment on, also those in which the computer sleeps.
    public static double WithSleep => IsManual ? movedBy : Uptime.Seconds;

    /// The wall clock. It may jump, in either direction.
    public static DateTime UtcNow => (wall ?? DateTime.UtcNow) + WallMovedBy;

    public static DateTime Now => UtcNow.ToLocalTime();

    /// Time passes only by frames: for tests and pictures.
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

    /// From now on frames alone move the clocks; the wall clock starts at the given time.
    public static void SetManual(DateTime utcNow)
    {
        IsManual = true;
        wall = utcNow;
        WallMovedBy = default;
        movedBy = 0;
    }

    /// Turns the wall clock, as a player may in the middle of the game.
    public static void MoveWall(TimeSpan by) => WallMovedBy += by;

    /// By how much it was turned.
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
