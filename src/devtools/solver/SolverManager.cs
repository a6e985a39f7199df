namespace Zephra;

/// <summary>Lets the game play a list of levels by itself: this is a run of the solver. Each play becomes a row in a spreadsheet.</summary>
public static class SolverManager
{
    static readonly List<IBaseSheetData> results = [], LogDataList = [];
    static ISolverHandler solverHandler = new CustomSolverHandler();
    static SolverSetting setting = new("", "");
    static int[] levels = [];
    static int levelOrder;
    static readonly PerRun<bool> isActive = new();

    public static bool IsActive { get => isActive.Value; private set => isActive.Value = value; }

    /// <summary>The number of finished plays of the current level.</summary>
    public static int playCount { get; private set; }

    /// <summary>The number of the current level, counted from 1. When the run is over, it's that of the last level.</summary>
    public static int CurrentLevelIndex => levels.Length == 0 ? 0 : levels[Math.Min(levelOrder, levels.Length - 1)];

    public static int FinishedLevelCount => levelOrder;
    public static int TotalLevelCount => levels.Length;
    public static int PlaysPerLevel => setting.playCount;

    /// <summary>The rows of the solver's current or last run, the oldest first.</summary>
    public static IReadOnlyList<IBaseSheetData> Results => results;

    /// <summary>Writes the rows into the sheet. Null if the solver's run has no sheet.</summary>
    public static SolverResultLogger? Logger { get; private set; }

    /// <summary>The first row of the sheet.</summary>
    public static IBaseSheetData? SheetHeader { get; set; } = CustomSolverResult.Header;

    /// <summary>The number of levels whose rows are written together. If it's 1, each row is written by itself.</summary>
    public static int SendLogLevelCount { get; set; } = 1;

    /// <summary>The extra parameter of the solver's current or last run.</summary>
    public static string ExtraParameter => setting.extraParameter;

    /// <summary>The speed at which the solver plays, in relation to the usual one.</summary>
    public static float TimeScale { get; private set; } = 1;

    /// <summary>Lets the solver play another game's levels.</summary>
    public static void SetSolverHandler(ISolverHandler handler) => solverHandler = handler;

    public static int GetLastLevelIndex() => solverHandler.GetLastLevelIndex();

    public static void SetTimeScale(float scale)
    {
        if (IsActive) TimeScale = Clock.Scale = GameManager.timeScale = scale;
    }

    /// <summary>Returns the number of balls that a level has while the solver plays.</summary>
    public static int GetBallCount(int usual) => (int)MathF.Round(usual * setting.allowedMoveMultiplier);

    /// <summary>Starts a run of the solver, unless one is active. Does nothing for players who aren't developers.</summary>
    public static void StartSolver(SolverSetting to)
    {
        if (!CheatManager.IsCheat || IsActive) return;
        setting = to;
        levels = to.CreateLevels(solverHandler.GetLastLevelIndex());
        levelOrder = playCount = 0;
        results.Clear();
        LogDataList.Clear();
        Logger = string.IsNullOrWhiteSpace(to.sheetName) ? null : new(solverHandler.GetGoogleSheetId(), to.sheetName, SheetHeader);
        TimeScale = 1;
        IsActive = true;
        StartSolver();
    }

    static void StartSolver()
    {
        if (!IsActive) return;
        if (levelOrder >= levels.Length)
        {
            StopSolver();
            return;
        }
        solverHandler.StartLevel(CurrentLevelIndex);
        solverHandler.StartSolver();
    }

    /// <summary>Counts a finished play and writes its row. The next play begins a frame later, when this one has been cleaned up.</summary>
    public static void OnLevelFinished(bool isCleared, IBaseSheetData result)
    {
        if (!IsActive) return;
        JustFinishLevel(isCleared, result);
        StartNext().Forget();

        static async Task StartNext()
        {
            await After.Frame();
            StartSolver();
        }
    }

    /// <summary>Counts a finished play and writes its row. The caller has to start the next play.</summary>
    public static void JustFinishLevel(bool isCleared, IBaseSheetData result)
    {
        if (!IsActive) return;
        Debugger.Info($"OnLevelFinished: {isCleared}");
        results.Add(result);
        LogDataList.Add(result);
        if (SendLogLevelCount <= 1 || LogDataList.Count >= SendLogLevelCount * setting.playCount) SendLog();
        if (++playCount >= setting.playCount || isCleared && setting.advanceAfterWinning) GoNextLevel();
    }

    /// <summary>Goes on to the next level after the current play. The remaining plays of this level are skipped.</summary>
    public static void GoNextLevel()
    {
        playCount = 0;
        levelOrder++;
    }

    static void SendLog()
    {
        Logger?.Add([.. LogDataList]);
        LogDataList.Clear();
    }

    public static void StopSolver()
    {
        if (!IsActive) return;
        IsActive = false;
        SendLog();
        solverHandler.StopSolver();
    }
}
