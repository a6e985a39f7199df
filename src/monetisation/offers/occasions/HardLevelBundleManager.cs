namespace Zephra;

/// <summary>A bundle for a player who stands before a hard level, once for each.</summary>
public static class HardLevelBundleManager
{
    static readonly TimeSpan waitAfterDecline = TimeSpan.FromMinutes(15), waitAfterBuy = TimeSpan.FromDays(1);
    static readonly Kept<DateTime> nextTime = new("CAN_SHOW_HARDLEVELBUNDLE_POPUP_TIME") { Ahead = waitAfterBuy };

    /// <summary>Whether it was offered before the level of that index.</summary>
    static readonly Kept<bool> isShown = new("SEEN_HARDLEVELBUNDLE_POPUP_LEVEL");

    public static bool CanShow(LevelData level) =>
        !level.record.isClear && !isShown[level.index].Value && ServerTimeManager.Now >= nextTime.Value;

    /// <summary>It was offered for this level, from 0.</summary>
    public static void SetShown(int levelIndex) => isShown[levelIndex].Value = true;

    public static void SetNextCanShowTime(bool isPurchase) =>
        nextTime.Value = ServerTimeManager.Now + (isPurchase ? waitAfterBuy : waitAfterDecline);
}
