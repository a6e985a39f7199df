namespace Zephra;

/// <summary>Lets the solver play this game's main levels, and names the document for its results.</summary>
public sealed class CustomSolverHandler : ISolverHandler, IPlayRecordHandler
{
    public int GetLastLevelIndex() => Root.Data.pack.levelRecords.Count;

    public void StartLevel(int levelIndex)
    {
        Debugger.Info($"StartLevel: {levelIndex}");
        Go(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[levelIndex - 1], new SolverMode())).Forget();
    }

    public void StartSolver() { }

    public void StopSolver()
    {
        GameManager.InitTimeScale();
        Go(nameof(MainPage)).Forget();
    }

    public string GetGoogleSheetId() => ConfigManager.Get("sheets", "solverSheetId", "solver");

    /// <summary>
    /// Changes to a page as soon as no other change is under way. A level is only opened if the solver is still active then. It's only left
    /// if the solver has stopped and the developer hasn't already left it.
    /// </summary>
    static async Task Go(string page, object? param = null)
    {
        await After.Until(() => !PageManager.IsChanging);
        bool isStart = param != null;
        if (SolverManager.IsActive == isStart && (isStart || LevelInProgress.Current?.Mode is SolverMode)) PageManager.Change(page, param);
    }
}
