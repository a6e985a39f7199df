namespace Zephra;

/// Losses of the level that is played, for as long as the game runs. A player who loses often gets help.
public static class FailRush
{
    /// The last main level, from 0, whose losses don't count for the gift, and the losses that earn one.
    const int LastEasyLevel = 64, LossesForGift = 4;

    /// More losses in a row than these let the video booster glow.
    const int Patience = 2;

    struct Losses()
    {
        public int SinceGift, InRow, Level = -1;

        /// Levels of other modes have the same numbers, and must not inherit the losses.
        public GAME_MODE Mode;
    }

    static readonly PerPlayer<Losses> losses = new(static () => new());

    static bool IsCounted => losses.Value.Mode == MainPage.gameMode;

    /// From the last gift on.
    public static int FailCount => IsCounted ? losses.Value.SinceGift : 0;

    /// In a row.
    public static int ContinueFailCount => IsCounted ? losses.Value.InRow : 0;

    public static bool CanFailCount() => Root.Data.gameData.record.currentLevelIndex > LastEasyLevel;

    /// A level begins, from 0. Only another one than before is a new beginning.
    public static void Init(int level)
    {
        if (!IsCounted || level != losses.Value.Level) losses.Value = new() { Level = level, Mode = MainPage.gameMode };
    }

    public static void IncreaseFailCount()
    {
        losses.Value.InRow++;
        if (CanFailCount() && losses.Value.Level > LastEasyLevel) losses.Value.SinceGift++;
    }

    /// Whether this try begins with a bomb. Asking takes it.
    public static bool CanUseFailItem()
    {
        if (!CanFailCount() || losses.Value.Level <= LastEasyLevel || FailCount == 0 || FailCount % LossesForGift != 0) return false;
        losses.Value.SinceGift = 0;
        return true;
    }

    /// Balls for a video would help. For a main level, from 1.
    public static bool GetShowBoosterGlow(int level) =>
        !Root.Data.pack.levelRecords[level - 1].record.isClear && level == losses.Value.Level + 1 && ContinueFailCount > Patience;
}
