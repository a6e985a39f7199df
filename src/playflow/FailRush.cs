namespace Zephra;

/// Losses of the level that is played, for as long as the game runs. Whoever loses often gets help.
public static class FailRush
{
    /// The last main level, from 0, whose losses don't count for the gift, and the losses that earn one.
    const int LastEasyLevel = 64, LossesForGift = 4;

    /// More losses in a row than these let the video booster glow.
    const int Patience = 2;

    static int failCount, continueFailCount, currentLevel = -1;

    /// Levels of other modes have the same numbers, and don't inherit the losses.
    static GAME_MODE mode;

    static FailRush() => PlayerState.Forgotten += static () => (failCount, continueFailCount, currentLevel) = (0, 0, -1);

    static bool IsCounted => mode == MainPage.gameMode;

    /// From the last gift on.
    public static int FailCount => IsCounted ? failCount : 0;

    /// In a row.
    public static int ContinueFailCount => IsCounted ? continueFailCount : 0;

    public static bool CanFailCount() => Root.Data.gameData.record.currentLevelIndex > LastEasyLevel;

    /// A level begins, from 0. Only another one than before is a new beginning.
    public static void Init(int level)
    {
        if (!IsCounted || level != currentLevel) failCount = continueFailCount = 0;
        (currentLevel, mode) = (level, MainPage.gameMode);
    }

    public static void IncreaseFailCount()
    {
        continueFailCount++;
        if (CanFailCount() && currentLevel > LastEasyLevel) failCount++;
    }

    /// Whether this try begins with a bomb. Asking takes it.
    public static bool CanUseFailItem()
    {
        if (!CanFailCount() || currentLevel <= LastEasyLevel || FailCount == 0 || FailCount % LossesForGift != 0) return false;
        failCount = 0;
        return true;
    }

    /// Balls for a video would help. For a main level, from 1.
    public static bool GetShowBoosterGlow(int level) =>
        !Root.Data.pack.levelRecords[level - 1].record.isClear && level == currentLevel + 1 && ContinueFailCount > Patience;
}
