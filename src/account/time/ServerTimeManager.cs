namespace Zephra;

/// <summary>The time by which events, offers and gifts come and go.</summary>
public static class ServerTimeManager
{
    const int HoursToPacific = -8;

    public static DateTime UtcNow => ServerTime.Instance.GetServerTime();

    /// <summary>The world's time in the player's time zone.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    public static DateTime Today => Now.Date;

    /// <summary>On which the weekend is over.</summary>
    public static DateTime NextMonday => Today.AddDays(Today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)Today.DayOfWeek);

    /// <summary>Without daylight saving time.</summary>
    public static DateTime PacificNow => UtcNow.AddHours(HoursToPacific);
}
