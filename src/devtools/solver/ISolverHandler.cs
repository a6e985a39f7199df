namespace Zephra;

/// <summary>How a game plays levels for the solver. It tells each level's end with <see cref="SolverManager.OnLevelFinished"/>.</summary>
public interface ISolverHandler
{
    /// <summary>Levels count from 1.</summary>
    int GetLastLevelIndex();

    void StartLevel(int levelIndex);

    /// <summary>After each level's start.</summary>
    void StartSolver();

    /// <summary>The run is over.</summary>
    void StopSolver();

    /// <summary>The document that takes the rows.</summary>
    string GetGoogleSheetId();
}
