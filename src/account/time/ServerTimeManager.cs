namespace Zephra;

/// The time by which events, offers and gifts come and go.
public static class ServerTimeManager
{
    const int HoursToPacific = -8;

    public static DateTime UtcNow => ServerTime.Instance.GetServerTime();

    /// Where the player is.
    public static DateTime Now => UtcNow.ToLocalTime();

    public static DateTime Today => Now.Date;

    /// In winter as in summer.
    public static DateTime PacificNow => UtcNow.AddHours(HoursToPacific);
}
