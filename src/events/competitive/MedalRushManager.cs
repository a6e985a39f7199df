namespace Zephra;

/// The streak of cleared levels that earns gifts. No medal rush is running yet, so nothing counts.
public static class MedalRushManager
{
    static MedalRushManager() => PlayerState.Forgotten += static () => MedalRushCount = 0;

    /// Cleared levels in a row.
    public static int MedalRushCount { get; internal set; }

    /// The best medal so far; the first one to win where there's none.
    public static string MedalPicture => MedalRushCount switch
    {
        < 2 => "image_medal_bronze",
        2 => "image_medal_silver",
        _ => "image_medal_gold",
    };

    public static bool CanPlayEvent() => MedalRushCount > 0;
    public static bool IsShowCurrentMedalPopup() => false;

    /// No level was left before its end.
    public static bool CheckLevelClear() => true;

    /// The last rush is over, or there was none.
    public static bool IsEndEvent() => false;
    public static void StartEvent() { }

    public static void StartLevel() { }
    public static void EndLevel() { }
    public static void IncreaseMedalCount() { }
    public static void ResetMedalCount() => MedalRushCount = 0;
}
