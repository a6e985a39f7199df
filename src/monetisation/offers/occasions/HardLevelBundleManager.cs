namespace Zephra;

/// <summary>
/// Decides when the bundle for hard levels is offered: at most once before each hard level, and not again soon after the last offer.
/// </summary>
public static class HardLevelBundleManager
{
    const int WAIT_MINUTES_AFTER_NOT_BUY = 15, WAIT_MINUTES_AFTER_BUY = 1440;

    static readonly Kept<DateTime> nextTime = new("CAN_SHOW_HARDLEVELBUNDLE_POPUP_TIME")
    {
        MaxAhead = TimeSpan.FromMinutes(WAIT_MINUTES_AFTER_BUY),
    };

    /// <summary>Whether the bundle was offered before a level. There's a value for each level's index, counted from 0.</summary>
    static readonly Kept<bool> isShown = new("SEEN_HARDLEVELBUNDLE_POPUP_LEVEL");

    public static bool CanShow(LevelData level, GAME_MODE gameMode = GAME_MODE.NORMAL) =>
        gameMode is not (GAME_MODE.GOLDENCUP or GAME_MODE.WEEKEND) && !level.record.isClear && !HasShown(level.index) && CheckDate();

    public static bool CheckDate() => ServerTimeManager.Now >= nextTime.Value;

    public static bool HasShown(int levelIndex) => isShown[levelIndex].Value;

    /// <summary>Marks the bundle as offered before the level with this index, counted from 0.</summary>
    public static void SetShown(int levelIndex) => isShown[levelIndex].Value = true;

    public static void SetNextCanShowTime(bool isPurchase) => SetTime(isPurchase ? WAIT_MINUTES_AFTER_BUY : WAIT_MINUTES_AFTER_NOT_BUY);

    public static void SetTime(int waitMinutes) => nextTime.Value = ServerTimeManager.Now.AddMinutes(waitMinutes);
}
