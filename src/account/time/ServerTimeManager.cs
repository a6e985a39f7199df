namespace Zephra;

/// The time by which events, offers and gifts come and go.
public static class ServerTimeManager
{
    const int HoursToPacific = -8;

    public static DateTime UtcNow => ServerTime.Instance.GetServerTime();

    /// The world's time in the player's time zone.
    public static DateTime Now => UtcNow.ToLocalTime();

    public static DateTime Today => Now.Date;

    /// On which the weekend is over.
    public static DateTime NextMonday => Today.AddDays(Today.DayOfWeek == DayOfWeek.Sunday ? 1 : 8 - (int)Today.DayOfWeek);

    /// Without daylight saving time.
    public static DateTime PacificNow => UtcNow.AddHours(HoursToPacific);
}
