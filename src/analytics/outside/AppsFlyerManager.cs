namespace Zephra;

/// <summary>Tells the attribution service about an installation: its id, and on which days its player returns.</summary>
public static class AppsFlyerManager
{
    /// <summary>The days after the installation on which a return is reported.</summary>
    static readonly int[] retentionDays = [1, 2, 3, 7, 14, 28];

    static readonly PerRun<bool> isInitialized = new(), isOff = new();
    static readonly PerRun<Action?> afterInitialize = new(() => LogAFRetentionEvent);

    /// <summary>Raised once the attribution service may be told about the player.</summary>
    public static event Action OnAfterInitialize { add => afterInitialize.Value += value; remove => afterInitialize.Value -= value; }

    public static bool IsInitialized => isInitialized.Value;

    /// <summary>
    /// Whether the player may be tracked. Where the law requires it, they must have agreed to personal ads. If they withdraw a consent,
    /// tracking stops for the rest of the run.
    /// </summary>
    internal static bool MayFollow => !isOff.Value && (Platform.IsTargetingAdsAgreed || !Platform.IsNeedTargetingAdsAgree());

    /// <summary>Called at every start, after the consent questions.</summary>
    public static void Initialize()
    {
        if (IsInitialized || !Platform.IsReportAllowed) return;
        isInitialized.Value = true;
        Platform.OnChangeConsentAgree += (_, isAgreed) => TrackingONOFF(!isAgreed);
        AnalyticsHelper.SetUserProperty("af_id", Profile.VID);
        afterInitialize.Value.Call();
    }

    /// <summary>Turns tracking on or off. Once it's off, it stays off until the next start.</summary>
    public static void TrackingONOFF(bool turnOff)
    {
        Debugger.Info($"AppsFlyer {(turnOff ? "off" : "on")}");
        if (turnOff) isOff.Value = true;
        else Initialize();
    }

    /// <summary>Returns the game's id in the store. Some stores give the game an id of their own; the others use its bundle id.</summary>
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
