namespace Zephra;

/// <summary>What the advertisers must know of an installation: its name, and whether its player is still there.</summary>
public static class AppsFlyerManager
{
    /// <summary>Days after the installation that they want to hear of.</summary>
    static readonly int[] retentionDays = [1, 2, 3, 7, 14, 28];

    static readonly PerWorld<bool> isInitialized = new(), isOff = new();
    static readonly PerWorld<Action?> afterInitialize = new(static () => LogAFRetentionEvent);

    /// <summary>Their service can be told of the player from now on.</summary>
    public static event Action OnAfterInitialize { add => afterInitialize.Value += value; remove => afterInitialize.Value -= value; }

    public static bool IsInitialized => isInitialized.Value;

    /// <summary>
    /// Where it's the law, only who agrees to personal ads is followed. Elsewhere everybody is; who takes an agreement back isn't any more
    /// in this run.
    /// </summary>
    internal static bool MayFollow => !isOff.Value && (Platform.IsTargetingAdsAgreed || !Platform.IsNeedTargetingAdsAgree());

    /// <summary>With every start, once the player has given his answers.</summary>
    public static void Initialize()
    {
        if (IsInitialized || !Platform.IsReportAllowed) return;
        isInitialized.Value = true;
        Platform.OnChangeConsentAgree += static (_, isAgreed) => TrackingONOFF(!isAgreed);
        AnalyticsHelper.SetUserProperty("af_id", Profile.VID);
        afterInitialize.Value.Call();
    }

    /// <summary>Once it's off, it stays so until the next start.</summary>
    public static void TrackingONOFF(bool turnOff)
    {
        Debugger.Info($"AppsFlyer {(turnOff ? "off" : "on")}");
        if (turnOff) isOff.Value = true;
        else Initialize();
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
