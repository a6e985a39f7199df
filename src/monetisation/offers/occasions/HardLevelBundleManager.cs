namespace Zephra;

/// <summary>A bundle for a player who stands before a hard level, once for each.</summary>
public static class HardLevelBundleManager
{
    const string ShownKey = "SEEN_HARDLEVELBUNDLE_POPUP_LEVEL";

    static readonly TimeSpan waitAfterDecline = TimeSpan.FromMinutes(15), waitAfterBuy = TimeSpan.FromDays(1);
    static readonly DateTimePrefs nextTime = new("CAN_SHOW_HARDLEVELBUNDLE_POPUP_TIME", ahead: waitAfterBuy);

    public static bool CanShow(LevelData level, GAME_MODE mode) =>
        mode is not (GAME_MODE.GOLDENCUP or GAME_MODE.WEEKEND) && !level.record.isClear && !Preferences.Has($"{ShownKey}{level.index}")
        && ServerTimeManager.Now >= nextTime.Get();

    /// <summary>It was offered for this level, from 0.</summary>
    public static void SetShown(int levelIndex) => PrefsHelper.SetDone($"{ShownKey}{levelIndex}", true);

    public static void SetNextCanShowTime(bool isPurchase) =>
        nextTime.Set(ServerTimeManager.Now + (isPurchase ? waitAfterBuy : waitAfterDecline));
}
