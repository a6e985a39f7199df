namespace Zephra;

/// <summary>Counts how often the player has lost the current level in this run. A player who loses often gets help.</summary>
public static class FailRush
{
    /// <summary>After this many losses of a level the next try begins with a rocket.</summary>
    const int LossesForGift = 4;

    /// <summary>After more losses in a row than this, the booster that the player can get for a video glows.</summary>
    const int MaxLosses = 2;

    struct Losses()
    {
        public int SinceGift, InRow, Level = -1;

        /// <summary>The mode of the level. Levels of other modes have the same indices and mustn't inherit the losses.</summary>
        public GameMode? Mode;
    }

    static readonly PerPlayer<Losses> losses = new(() => new());

    static bool IsCounted => losses.Value.Mode == GameMode.Current;

    /// <summary>The losses since the last rocket.</summary>
    public static int FailCount => IsCounted ? losses.Value.SinceGift : 0;

    public static int ContinueFailCount => IsCounted ? losses.Value.InRow : 0;

    /// <summary>
    /// Whether losses count for a rocket. Both the player and the lost level must have reached the level that opens this help.
    /// </summary>
    public static bool CanFailCount() => Opening.HelpAfterLosses.IsReached && Opening.HelpAfterLosses.IsOpenAfter(losses.Value.Level);

    /// <summary>Called when a level begins, with its index from 0. Resets the losses if it's another level than the last one.</summary>
    public static void Init(int level, GameMode mode)
    {
        if ((mode, level) != (losses.Value.Mode, losses.Value.Level)) losses.Value = new() { Level = level, Mode = mode };
    }

    public static void IncreaseFailCount()
    {
        losses.Value.InRow++;
        if (CanFailCount()) losses.Value.SinceGift++;
    }

    /// <summary>Returns whether this try begins with a rocket, and resets the count if so.</summary>
    public static bool CanUseFailItem()
    {
        int count = losses.Value.SinceGift;
        if (!CanFailCount() || count == 0 || count % LossesForGift != 0) return false;
        losses.Value.SinceGift = 0;
        return true;
    }

    /// <summary>
    /// Whether a booster that the player can get for a video should glow before a main level, because the player has lost that level
    /// several times in a row. The level's number counts from 1.
    /// </summary>
    public static bool GetShowBoosterGlow(int level) =>
        !Root.Data.pack.levelRecords[level - 1].record.isClear && losses.Value is { Mode.IsMain: true, InRow: > MaxLosses } last
        && level == last.Level + 1;
}
