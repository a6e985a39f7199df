namespace Zephra;

/// <summary>The services' time, by which events, offers and gifts begin and end.</summary>
public static class ServerTimeManager
{
    const int HoursToPacific = -8;

    /// <summary>The largest difference between the clocks of two places: the player may travel.</summary>
    static readonly TimeSpan journey = TimeSpan.FromHours(26);

    static readonly Kept<DateTime> lastPlayed = new("LAST_PLAYED_BY_SERVER") { StaysHere = true };

    public static DateTime UtcNow => ServerTime.Instance.GetServerTime();

    /// <summary>The services' time in the player's time zone.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>
    /// The current date where the player is. It has no time zone, so a saved date stays the same day wherever the player travels.
    /// </summary>
    public static DateTime Today => DateTime.SpecifyKind(Now.Date, DateTimeKind.Unspecified);

    public static DateTime Tomorrow => Today.AddDays(1);
    public static DateTime TodayUtc => UtcNow.Date;
    public static DateTime TomorrowUtc => TodayUtc.AddDays(1);

    /// <summary>The next Monday after today.</summary>
    public static DateTime NextMonday => Today.AddDays(Today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)Today.DayOfWeek);

    /// <summary>The time in California in winter: daylight saving time isn't considered.</summary>
    public static DateTime PacificNow => UtcNow.AddHours(HoursToPacific);

    /// <summary>The time at which the game was last paused or closed on this computer. If that isn't known, the current time.</summary>
    public static DateTime LastPlayedServerTime => lastPlayed.Value != default ? lastPlayed.Value : UtcNow;

    /// <summary>Saves the current time. Called when the game is paused or closed.</summary>
    public static void SetLastPlayed() => lastPlayed.Value = UtcNow;

    /// <summary>
    /// Returns whether a date can be right. A date that lies further in the future than `ahead`, with a margin for journeys, was written
    /// under a wrong clock. Until the services have told the time, every date counts as credible, as the clock may be wrong now.
    /// </summary>
    public static bool IsCredible(DateTime date, TimeSpan ahead = default) =>
        !ServerTime.Instance.IsValidServerTime || date - Now <= ahead + journey;
}
