namespace Zephra;

/// <summary>What a level's player has used, told at its end.</summary>
public static class FirebaseData
{
    public static int use_hammer_count, use_doubleball_count, use_thunder_count, use_laser_count;
    public static int use_free_revival_count, use_paid_revival_count, use_video_revival_count, iap_count;

    /// <summary>A level begins.</summary>
    public static void Init()
    {
        use_hammer_count = use_doubleball_count = use_thunder_count = use_laser_count = 0;
        use_free_revival_count = use_paid_revival_count = use_video_revival_count = iap_count = 0;
        SetAll();
    }

    public static void SetCurrentLevel(int level) => Set("current_level", level);

    public static void Send()
    {
        SetAll();
        AnalyticsHelper.LogEvent("firebase_analytics_filter", 1);
    }

    static void SetAll()
    {
        Set("use_item_count", use_hammer_count + use_doubleball_count + use_thunder_count + use_laser_count);
        Set(nameof(use_hammer_count), use_hammer_count);
        Set(nameof(use_doubleball_count), use_doubleball_count);
        Set(nameof(use_thunder_count), use_thunder_count);
        Set(nameof(use_laser_count), use_laser_count);
        Set("use_revival_count", use_free_revival_count + use_paid_revival_count + use_video_revival_count);
        Set(nameof(use_free_revival_count), use_free_revival_count);
        Set(nameof(use_paid_revival_count), use_paid_revival_count);
        Set(nameof(use_video_revival_count), use_video_revival_count);
        Set(nameof(iap_count), iap_count);
        Set("first_iap", 0); // the reports ask for it; nobody counts it
    }

    static void Set(string key, int count) => AnalyticsHelper.SetUserProperty(key, $"{count}", ANALYTICS_TYPE.FIREBASE);
}
