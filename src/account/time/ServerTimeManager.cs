namespace Zephra;

/// <summary>The time by which events, offers and gifts come and go.</summary>
public static class ServerTimeManager
{
    const int HoursToPacific = -8;

    /// <summary>How far the clocks of two places can be apart: players travel.</summary>
    static readonly TimeSpan journey = TimeSpan.FromHours(26);

    public static DateTime UtcNow => ServerTime.Instance.GetServerTime();

    /// <summary>The world's time in the player's time zone.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>A date has no time zone: it stays the same day wherever the player travels.</summary>
    public static DateTime Today => DateTime.SpecifyKind(Now.Date, DateTimeKind.Unspecified);

    public static DateTime Tomorrow => Today.AddDays(1);
    public static DateTime TodayUtc => UtcNow.Date;
    public static DateTime TomorrowUtc => TodayUtc.AddDays(1);

    /// <summary>The day on which the weekend is over.</summary>
    public static DateTime NextMonday => Today.AddDays(Today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)Today.DayOfWeek);

    /// <summary>Without daylight saving time.</summary>
    public static DateTime PacificNow => UtcNow.AddHours(HoursToPacific);

    static readonly Kept<DateTime> lastPlayed = new("LAST_PLAYED_BY_SERVER") { StaysHere = true };

    /// <summary>When the game was last left or closed at this computer; now where that isn't known.</summary>
    public static DateTime LastPlayedServerTime => lastPlayed.Value is var known && known != default ? known : UtcNow;

    /// <summary>At each pause and at the end.</summary>
    public static void SetLastPlayed() => lastPlayed.Value = UtcNow;

    /// <summary>
    /// Whether a date can have been written by a rule that leads so far ahead; else the clock was wrong. Until the services have told the
    /// time, it may be wrong now.
    /// </summary>
    public static bool IsCredible(DateTime date, TimeSpan ahead = default) =>
        !ServerTime.Instance.IsValidServerTime || date - Now <= ahead + journey;
}
