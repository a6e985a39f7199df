namespace Zephra;

/// <summary>
/// Logs how narrowly levels are won and lost, except those of the weekend adventure and the golden cup. Levels count from 1.
/// </summary>
public static class CustomNarrownessLogger
{
    static GameManager Game => GameManager.Instance;
    static bool IsLogged => GameMode.Current.IsNarrownessLogged;
    static int IsItemUsed => Game.Play.isItemUsed ? 1 : 0;
    static int IsRevivalUsed => Game.Play.isRevivalUsed ? 1 : 0;

    public static void SendWinLog(bool isClear, int level, int levelHeight)
    {
        if (!isClear || !IsLogged) return;
        AnalyticsHelper.LogEvent("win_narrowness", level, Game.Play.warningCount / (levelHeight - 5f),
            Game.Play.turnCount / (levelHeight - 1f), IsItemUsed, IsRevivalUsed);
    }

    public static void SendLoseLog(int level)
    {
        if (!IsLogged) return;
        float broken = (Game.totalLife - Game.GetTotalLife()) / (float)Game.totalLife;
        AnalyticsHelper.LogEvent("lose_narrowness", level, Game.GetDeadLineNumber(), broken, IsItemUsed, IsRevivalUsed,
            Game.GetTotalRowCount(0), Game.GetTotalRowLife(0));
    }

    /// <summary>Logs the first time that the player goes on after a loss in a level.</summary>
    public static void SendContinueUseLog(int level)
    {
        if (!IsLogged || !Game.Play.isRevivalUsed || Game.Play.revivalCount != 1) return;
        AnalyticsHelper.LogEvent("continue_use", level, Game.GetDeadLineNumber(), Game.GetTotalRowCount(0), Game.GetTotalRowLife(0));
    }
}
