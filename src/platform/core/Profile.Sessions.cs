namespace Zephra;

/// How long and how often the game is played. Times are in seconds of game time, which stands still while the window is minimised.
public static partial class Profile
{
    const string Day = "yyyy-MM-dd";
    const int MostFpsSamples = 120;

    static readonly Queue<float> fpsHistory = new();

    /// When the session began, and when the day's time was counted last.
    static double sessionStartTime, extraDailySessionTime;

    static string Today => Clock.UtcNow.ToString(Day);

    /// Since the start of the game or the player's last return to it.
    public static float ElapseTime => (float)(Clock.Game - sessionStartTime);

    public static void UpdateSessionStartTime() => sessionStartTime = Clock.Game;

    /// Of today. Counts the time since it was asked for the last time.
    public static float DailySessionTime
    {
        get
        {
            bool isCounted = Preferences.GetText("DailySessionDate") == Today && Preferences.Has("DailySessionTime");
            float time = isCounted ? Preferences.GetFloat("DailySessionTime") + (float)(Clock.Game - extraDailySessionTime) : ElapseTime;
            extraDailySessionTime = Clock.Game;
            Preferences.SetText("DailySessionDate", Today);
            PrefsHelper.SetFloat("DailySessionTime", time);
            return time;
        }
    }

    /// Of today.
    public static int DailySessionCount
    {
        get => Preferences.GetText("DailySessionCountDate") == Today ? Preferences.GetInt("DailySessionCount") : 0;
        set
        {
            Preferences.SetText("DailySessionCountDate", Today);
            PrefsHelper.SetInt("DailySessionCount", value);
        }
    }

    /// Of all sessions, this one included. To be set to itself when a session ends, once.
    public static float AccumSessionTime
    {
        get => Preferences.GetFloat("AccumSessionTime") + ElapseTime;
        set => PrefsHelper.SetFloat("AccumSessionTime", value);
    }

    public static int AccumSessionCount
    {
        get => Preferences.GetInt("AccumSessionCount");
        set => PrefsHelper.SetInt("AccumSessionCount", value);
    }

    /// In megabytes.
    public static float UsedMemory => Environment.WorkingSet / (1024f * 1024);

    /// Frames a second, on the average of the last minutes.
    public static float FPS => fpsHistory.Count > 0 ? fpsHistory.Average() : 0;

    internal static void UpdateFPSHistory(float fps)
    {
        fpsHistory.Enqueue(fps);
        if (fpsHistory.Count > MostFpsSamples) fpsHistory.Dequeue();
    }
}
