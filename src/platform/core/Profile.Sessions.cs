namespace Zephra;

/// <summary>
/// How long and how often the game is played. Times are in seconds of game time, which stands still while the window is minimised.
/// </summary>
public static partial class Profile
{
    const string Day = "yyyy-MM-dd";
    const int MostFpsSamples = 120;

    static readonly Queue<float> fpsHistory = new();

    /// <summary>When the session began, and up to when its time is part of the sums.</summary>
    static double sessionStartTime, countedUntil;

    static float Uncounted => (float)(Clock.Game - countedUntil);

    static string Today => Clock.UtcNow.ToString(Day);

    /// <summary>Since the start of the game or the player's last return to it.</summary>
    public static float ElapseTime => (float)(Clock.Game - sessionStartTime);

    public static void UpdateSessionStartTime() => sessionStartTime = Clock.Game;

    /// <summary>Of today.</summary>
    public static float DailySessionTime =>
        Preferences.GetText("DailySessionDate") == Today ? Preferences.GetFloat("DailySessionTime") + Uncounted : ElapseTime;

    public static int DailySessionCount =>
        Preferences.GetText("DailySessionCountDate") == Today ? Preferences.GetInt("DailySessionCount") : 0;

    /// <summary>Of all sessions, this one included.</summary>
    public static float AccumSessionTime => Preferences.GetFloat("AccumSessionTime") + Uncounted;

    public static int AccumSessionCount => Preferences.GetInt("AccumSessionCount");

    /// <summary>The player leaves: this session is one more.</summary>
    internal static void EndSession()
    {
        Preferences.SetFloat("DailySessionTime", DailySessionTime);
        Preferences.SetText("DailySessionDate", Today);
        Preferences.SetInt("DailySessionCount", DailySessionCount + 1);
        Preferences.SetText("DailySessionCountDate", Today);
        Preferences.SetFloat("AccumSessionTime", AccumSessionTime);
        PrefsHelper.SetInt("AccumSessionCount", AccumSessionCount + 1);
        countedUntil = Clock.Game;
    }

    /// <summary>In megabytes.</summary>
    public static float UsedMemory => Environment.WorkingSet / (1024f * 1024);

    /// <summary>Frames a second, on the average of the last minutes.</summary>
    public static float FPS => fpsHistory.Count > 0 ? fpsHistory.Average() : 0;

    internal static void UpdateFPSHistory(float fps)
    {
        fpsHistory.Enqueue(fps);
        if (fpsHistory.Count > MostFpsSamples) fpsHistory.Dequeue();
    }
}
