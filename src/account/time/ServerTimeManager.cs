namespace Zephra;

/// <summary>The services' time, by which events, offers and gifts begin and end.</summary>
public static class ServerTimeManager
{
    const int HoursToPacific = -8;

    /// <summary>The largest difference between the clocks of two places: the player may travel.</summary>
    static readonly TimeSpan journey = TimeSpan.FromHours(26);

    public static DateTime UtcNow => ServerTime.Instance.GetServerTime();

    /// <summary>The services' time in the player's time zone.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>A date without a time zone: it stays the same day wherever the player travels.</summary>
    public static DateTime Today => DateTime.SpecifyKind(Now.Date, DateTimeKind.Unspecified);

    public static DateTime Tomorrow => Today.AddDays(1);
    public static DateTime TodayUtc => UtcNow.Date;
    public static DateTime TomorrowUtc => TodayUtc.AddDays(1);

    /// <summary>The first day after the current weekend.</summary>
    public static DateTime NextMonday => Today.AddDays(Today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)Today.DayOfWeek);

    /// <summary>The time in California in winter: daylight saving time isn't considered.</summary>
    public static DateTime PacificNow => UtcNow.AddHours(HoursToPacific);

    static readonly Kept<DateTime> lastPlayed = new("LAST_PLAYED_BY_SERVER") { StaysHere = true };

    /// <summary>When the game was last left or closed on this computer. If that isn't known, the current time.</summary>
    public static DateTime LastPlayedServerTime => lastPlayed.Value != default ? lastPlayed.Value : UtcNow;

    /// <summary>Called when the game is paused or closed.</summary>
    public static void SetLastPlayed() => lastPlayed.Value = UtcNow;

    /// <summary>
    /// Whether a date can be right: it's at most this far ahead. A later one was written under a wrong clock. Until the services have told
    /// the time, every date counts as credible, as the clock may be wrong now.
    /// </summary>
    public static bool IsCredible(DateTime date, TimeSpan ahead = default) =>
        !ServerTime.Instance.IsValidServerTime || date - Now <= ahead + journey;
}
