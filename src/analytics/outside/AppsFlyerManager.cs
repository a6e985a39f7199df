namespace Zephra;

/// <summary>What the advertisers must know of an installation: its name, and whether its player is still there.</summary>
public static class AppsFlyerManager
{
    /// <summary>Days after the installation that they want to hear of.</summary>
    static readonly int[] retentionDays = [1, 2, 3, 7, 14, 28];

    /// <summary>With every start, once the player has given his answers.</summary>
    public static void Initialize()
    {
        AnalyticsHelper.SetUserProperty("af_id", Profile.VID);
        LogAFRetentionEvent();
    }

    /// <summary>Some stores have a name of their own for the game.</summary>
    public static string GetAppId(ConfigurationTable table) =>
        table.storeType is StoreType.AppleStore or StoreType.WindowsStore ? table.storekey : table.bundle;

    public static void LogAFRetentionEvent()
    {
        int days = (int)(Clock.Now - Profile.InstallTime).TotalDays;
        if (!retentionDays.Contains(days)) return;
        AppsFlyerLogger.SendEvent($"af_d{days}");
        AnalyticsHelper.LogEvent($"d{days}", 1);
    }
}
