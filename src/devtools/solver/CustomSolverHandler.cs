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
    /// Changes to a page as soon as no other change is under way. If the solver was stopped or the developer has left it by then, the page
    /// stays.
    /// </summary>
    static async Task Go(string page, object? param = null)
    {
        await After.Until(static () => !PageManager.IsChanging);
        bool isStart = param != null;
        if (SolverManager.IsActive == isStart && (isStart || LevelInProgress.Current?.Mode is SolverMode)) PageManager.Change(page, param);
    }
}
