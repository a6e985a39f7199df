namespace Zephra;

/// Losses of the level that is played, for as long as the game runs. Whoever loses often gets help.
public static class FailRush
{
    /// The last main level, from 0, whose losses don't count for the gift, and the losses that earn one.
    const int LastEasyLevel = 64, LossesForGift = 4;

    /// More losses in a row than these let the video booster glow.
    const int Patience = 2;

    static int currentLevel = -1;

    /// From the last gift on.
    public static int FailCount { get; private set; }

    /// In a row.
    public static int ContinueFailCount { get; private set; }

    public static bool CanFailCount() => Root.Data.gameData.record.currentLevelIndex > LastEasyLevel;

    /// A level begins, from 0. Only another one than before is a new beginning.
    public static void Init(int level)
    {
        if (level != currentLevel) FailCount = ContinueFailCount = 0;
        currentLevel = level;
    }

    public static void IncreaseFailCount()
    {
        ContinueFailCount++;
        if (CanFailCount() && currentLevel > LastEasyLevel) FailCount++;
    }

    /// Whether this try begins with a bomb. Asking takes it.
    public static bool CanUseFailItem()
    {
        if (!CanFailCount() || currentLevel <= LastEasyLevel || FailCount == 0 || FailCount % LossesForGift != 0) return false;
        FailCount = 0;
        return true;
    }

    /// For a level from 1.
    public static bool GetShowBoosterGlow(int level) =>
        !Root.Data.pack.levelRecords[level - 1].record.isClear && level == currentLevel + 1 && ContinueFailCount > Patience;
}
