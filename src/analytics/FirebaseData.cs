namespace Zephra;

/// <summary>Statistics of the level in progress, which are logged at its end.</summary>
public static class FirebaseData
{
    public static readonly PerLevel<int> use_hammer_count = new(), use_doubleball_count = new(), use_thunder_count = new(),
        use_laser_count = new(), use_free_revival_count = new(), use_paid_revival_count = new(), use_video_revival_count = new(),
        iap_count = new();

    /// <summary>Reports all counts at the start of a level, when they're zero.</summary>
    public static void Init() => SetAll();

    /// <summary>Reports the number of the current level, which counts from 1.</summary>
    public static void SetCurrentLevel(int level) => Set("current_level", level);

    public static void Send()
    {
        SetAll();
        AnalyticsHelper.LogEvent("firebase_analytics_filter", 1);
    }

    static void SetAll()
    {
        Set("use_item_count", use_hammer_count.Value + use_doubleball_count.Value + use_thunder_count.Value + use_laser_count.Value);
        Set(nameof(use_hammer_count), use_hammer_count.Value);
        Set(nameof(use_doubleball_count), use_doubleball_count.Value);
        Set(nameof(use_thunder_count), use_thunder_count.Value);
        Set(nameof(use_laser_count), use_laser_count.Value);
        Set("use_revival_count", use_free_revival_count.Value + use_paid_revival_count.Value + use_video_revival_count.Value);
        Set(nameof(use_free_revival_count), use_free_revival_count.Value);
        Set(nameof(use_paid_revival_count), use_paid_revival_count.Value);
        Set(nameof(use_video_revival_count), use_video_revival_count.Value);
        Set(nameof(iap_count), iap_count.Value);
        Set("first_iap", 0); // the reports expect this value, but the game doesn't count it
    }

    static void Set(string key, int count) => AnalyticsHelper.SetUserProperty(key, $"{count}", ANALYTICS_TYPE.FIREBASE);
}
