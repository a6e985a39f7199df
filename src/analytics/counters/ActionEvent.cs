namespace Zephra;

/// A count that outlives the program and reports each rise, and once each mark it passes. While the installation is young, its first mark is
/// reported by an event of its own, too.
public sealed class ActionEvent(string key, params int[] marks)
{
    const ANALYTICS_TYPE Marked = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE | ANALYTICS_TYPE.APPSFLYER;
    const ANALYTICS_TYPE Changed = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE;

    static readonly TimeSpan youth = TimeSpan.FromDays(1);

    public string Key => key;

    /// Each rise is worth an event.
    public bool ReportsChanges { get; init; } = true;

    /// It counts only so long.
    public bool OnlyInYouth { get; init; }

    /// What the young installation has to reach for its event; services may set another one than the first mark.
    public int Boundary { get; set; } = marks[0];

    public static bool IsYoung => Clock.UtcNow - PlatformContext.installed < youth;

    public int Value => Preferences.GetInt($"{key}_Value");

    /// How many marks have been reported.
    int Sent
    {
        get => Preferences.GetInt($"{key}_SentIndex", -1) + 1;
        set => Preferences.SetInt($"{key}_SentIndex", value - 1);
    }

    /// Only more than before counts.
    public void SetValue(int value)
    {
        if (value <= Value) return;
        Preferences.SetInt($"{key}_Value", value);
        if (!OnlyInYouth && IsYoung && value >= Boundary) SendOnce();
        if (ReportsChanges) AnalyticsHelper.LogEvent(key, Changed, value);
        for (; Sent < marks.Length && marks[Sent] <= value; Sent++)
            if (!OnlyInYouth || IsYoung) AnalyticsHelper.LogEvent($"{key}_{marks[Sent]}", Marked, 1);
        Preferences.Save();
    }

    void SendOnce()
    {
        string name = $"{key}_CV30";
        if (Preferences.GetInt($"{name}_Value") == 1) return;
        Preferences.SetInt($"{name}_Value", 1);
        AnalyticsHelper.LogEvent(name, Marked, 1);
    }
}
