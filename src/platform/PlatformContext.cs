namespace Zephra;

/// This run of the game among all others. Times are in UTC.
public static class PlatformContext
{
    const string LastPlayedKey = "lastPlayed", InstalledKey = "installed";

    static PlatformContext() => App.Paused += static paused =>
    {
        if (paused) PrefsHelper.SetText(LastPlayedKey, Clock.UtcNow.ToExactString());
    };

    /// No run before this one came to its end.
    public static bool isFirstRun { get; private set; }

    /// When the last run ended; now on the first one.
    public static DateTime lastPlayed { get; private set; }

    public static DateTime installed { get; private set; }

    /// At the program's start.
    public static void Initialize()
    {
        isFirstRun = !Preferences.Has(LastPlayedKey);
        lastPlayed = Read(LastPlayedKey);
        installed = Read(InstalledKey);
        PrefsHelper.SetText(InstalledKey, installed.ToExactString());
    }

    /// Now where there is no date or a damaged one.
    static DateTime Read(string key) =>
        Preferences.GetText(key).ToExactDateTimeOrDefault() is var date && date == default ? Clock.UtcNow : date;
}
