namespace Zephra;

/// <summary>Losses of the level that is played, for as long as the game runs. A player who loses often gets help.</summary>
public static class FailRush
{
    /// <summary>The losses that earn a gift, at levels where there are some.</summary>
    const int LossesForGift = 4;

    /// <summary>More losses in a row than these let the video booster glow.</summary>
    const int Patience = 2;

    struct Losses()
    {
        public int SinceGift, InRow, Level = -1;

        /// <summary>Levels of other modes have the same numbers, and must not inherit the losses.</summary>
        public GameMode? Mode;
    }

    static readonly PerPlayer<Losses> losses = new(static () => new());

    static bool IsCounted => losses.Value.Mode == GameMode.Current;

    /// <summary>Losses since the last gift.</summary>
    public static int FailCount => IsCounted ? losses.Value.SinceGift : 0;

    /// <summary>Losses in a row.</summary>
    public static int ContinueFailCount => IsCounted ? losses.Value.InRow : 0;

    /// <summary>Both the player and the level must have come so far.</summary>
    public static bool CanFailCount() => Opening.HelpAfterLosses.IsReached && Opening.HelpAfterLosses.IsOpenAfter(losses.Value.Level);

    /// <summary>A level begins, from 0. Only another one than before is a new beginning.</summary>
    public static void Init(int level, GameMode mode)
    {
        if ((mode, level) != (losses.Value.Mode, losses.Value.Level)) losses.Value = new() { Level = level, Mode = mode };
    }

    public static void IncreaseFailCount()
    {
        losses.Value.InRow++;
        if (CanFailCount()) losses.Value.SinceGift++;
    }

    /// <summary>Whether this try begins with a rocket. Asking takes it.</summary>
    public static bool CanUseFailItem()
    {
        int count = losses.Value.SinceGift;
        if (!CanFailCount() || count == 0 || count % LossesForGift != 0) return false;
        losses.Value.SinceGift = 0;
        return true;
    }

    /// <summary>Balls for a video would help. For a main level, from 1.</summary>
    public static bool GetShowBoosterGlow(int level) =>
        !Root.Data.pack.levelRecords[level - 1].record.isClear && losses.Value is { Mode.IsMain: true, InRow: > Patience } last
        && level == last.Level + 1;
}
