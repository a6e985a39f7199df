namespace Zephra;

/// <summary>Plays a list of levels in the real game: the board shoots for itself, and each play gives a row for a sheet.</summary>
public static class SolverManager
{
    static readonly List<CustomSolverResult> results = [];
    static SolverSetting setting = new("", "");
    static int[] levels = [];
    static int levelOrder;
    static readonly PerWorld<bool> isActive = new();

    public static bool IsActive { get => isActive.Value; private set => isActive.Value = value; }

    /// <summary>Plays of the current level that are over.</summary>
    public static int playCount { get; private set; }

    /// <summary>From 1. After the last level it's still that one's.</summary>
    public static int CurrentLevelIndex => levels.Length == 0 ? 0 : levels[Math.Min(levelOrder, levels.Length - 1)];

    public static int FinishedLevelCount => levelOrder;
    public static int TotalLevelCount => levels.Length;
    public static int PlaysPerLevel => setting.playCount;

    /// <summary>Of this run or the last one, the oldest first.</summary>
    public static IReadOnlyList<CustomSolverResult> Results => results;

    /// <summary>Takes the rows; none where the run has no sheet.</summary>
    public static SolverResultLogger? Logger { get; private set; }

    /// <summary>Of this run or the last one.</summary>
    public static string ExtraParameter => setting.extraParameter;

    /// <summary>The same for the whole run.</summary>
    public static float TimeScale { get; private set; } = 1;

    public static void SetTimeScale(float scale)
    {
        if (IsActive) TimeScale = Clock.Scale = GameManager.timeScale = scale;
    }

    /// <summary>How many balls a level has during a run.</summary>
    public static int GetBallCount(int usual) => (int)MathF.Round(usual * setting.allowedMoveMultiplier);

    /// <summary>For developers alone.</summary>
    public static void StartSolver(SolverSetting to)
    {
        if (!CheatManager.IsCheat || IsActive) return;
        setting = to;
        levels = to.CreateLevels(Root.Data.pack.levelRecords.Count);
        levelOrder = playCount = 0;
        results.Clear();
        Logger = string.IsNullOrWhiteSpace(to.sheetName) ? null : new(to.sheetName, CustomSolverResult.Header);
        TimeScale = 1;
        IsActive = levels.Length > 0;
        Begin().Forget();
    }

    static async Task Begin()
    {
        await After.Until(static () => !PageManager.IsChanging);
        if (NextPlay() is { } first) PageManager.Change(nameof(PlayPage), first);
    }

    /// <summary>Null when the run is over.</summary>
    internal static PlayPage.PlayPageParam? NextPlay()
    {
        if (!IsActive) return null;
        Debugger.Info($"StartLevel: {CurrentLevelIndex}");
        return new(Root.Data.pack[CurrentLevelIndex - 1], new SolverMode());
    }

    public static void OnLevelFinished(CustomSolverResult result)
    {
        if (!IsActive) return;
        Debugger.Info($"OnLevelFinished: {result.IsCleared}");
        results.Add(result);
        Logger?.Add(result.GetValue());
        if (++playCount >= setting.playCount || result.IsCleared && setting.advanceAfterWinning)
        {
            playCount = 0;
            levelOrder++;
        }
        if (levelOrder == levels.Length) End();
    }

    static void End()
    {
        IsActive = false;
        GameManager.InitTimeScale();
    }

    public static void StopSolver()
    {
        if (!IsActive) return;
        End();
        Leave().Forget();
    }

    static async Task Leave()
    {
        await After.Until(static () => !PageManager.IsChanging);
        if (!IsActive && LevelInProgress.Mode is SolverMode) PageManager.Change(nameof(MainPage));
    }
}
