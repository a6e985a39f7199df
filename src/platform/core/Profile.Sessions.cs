namespace Zephra;

/// <summary>
/// How long and how often the game is played. Times are in seconds of game time, which stands still while the window is minimised.
/// </summary>
public static partial class Profile
{
    const int MaxFpsSamples = 120;

    static readonly Kept<float> dailyTime = new("DailySessionTime") { StaysHere = true, Of = UtcDay },
        accumTime = new("AccumSessionTime") { StaysHere = true };

    static readonly Kept<int> dailyCount = new("DailySessionCount") { StaysHere = true, Of = UtcDay },
        accumCount = new("AccumSessionCount") { StaysHere = true };

    static readonly Queue<float> fpsHistory = new();

    /// <summary>The start of the session, and the moment up to which the stored totals contain the time played.</summary>
    static double sessionStartTime, countedUntil;

    static float Uncounted => (float)(Clock.Game - countedUntil);

    static int UtcDay() => Period.NumberOf(Clock.UtcNow);

    /// <summary>The length of the current session, which began when the game was started or when the player came back to it.</summary>
    public static float ElapseTime => (float)(Clock.Game - sessionStartTime);

    public static void UpdateSessionStartTime() => sessionStartTime = Clock.Game;

    /// <summary>The time played today, by the day in UTC.</summary>
    public static float DailySessionTime => dailyTime.Value is > 0 and var counted ? counted + Uncounted : ElapseTime;
    public static int DailySessionCount { get => dailyCount.Value; set => dailyCount.Value = value; }

    /// <summary>The time of all sessions, this one included.</summary>
    public static float AccumSessionTime
    {
        get => accumTime.Value + Uncounted;
        set => (accumTime.Value, countedUntil) = (value, Clock.Game);
    }
    public static int AccumSessionCount { get => accumCount.Value; set => accumCount.Value = value; }

    /// <summary>Adds the session to the stored totals. Called when the player leaves the game.</summary>
    internal static void EndSession()
    {
        (dailyTime.Value, accumTime.Value) = (DailySessionTime, AccumSessionTime);
        dailyCount.Value++;
        accumCount.Value++;
        countedUntil = Clock.Game;
    }

    /// <summary>The memory that the program uses, in megabytes.</summary>
    public static float UsedMemory => NativeInterface.GetUsedMemoryByMegabytes();

    /// <summary>The average frame rate of the last minutes.</summary>
    public static float FPS => fpsHistory.Count > 0 ? fpsHistory.Average() : 0;

    internal static void UpdateFPSHistory(float fps)
    {
        fpsHistory.Enqueue(fps);
        if (fpsHistory.Count > MaxFpsSamples) fpsHistory.Dequeue();
    }
}
