namespace Zephra;

/// <summary>
/// Calls back when a period has passed, even if the game wasn't running at its end. Periods begin at midnight. The first one begins on the
/// day of the installation.
/// </summary>
public static class PeriodicTimer
{
    const double IntervalSeconds = 10;

    static readonly Dictionary<string, (TimeSpan Period, Action Callback)> conditions = [];

    public static void Add(TimeSpan period, Action callback)
    {
        string key = PeriodToKey(period);
        conditions[key] = (period, conditions.GetValueOrDefault(key).Callback + callback);
    }

    public static string PeriodToKey(TimeSpan period) => $"PC_{period.Days}_{period.Hours}_{period.Minutes}";

    /// <summary>Called at every start.</summary>
    public static async Task Start()
    {
        while (true)
        {
            Check();
            await After.Seconds(IntervalSeconds);
        }
    }

    static void Check()
    {
        foreach (var (key, (period, callback)) in conditions)
        {
            var from = new Kept<DateTime>($"{key}_From", PlatformContext.InstallDay) { StaysHere = true };
            if (Clock.Now - from.Value <= period) continue;
            from.Value = Clock.Now.Date;
            callback.Call();
        }
    }
}
