namespace Zephra;

/// <summary>
/// Lets the solver play a game's levels. The game must call <see cref="SolverManager.OnLevelFinished"/> at the end of each level.
/// </summary>
public interface ISolverHandler
{
    /// <summary>Returns the number of the last level. Levels count from 1.</summary>
    int GetLastLevelIndex();

    void StartLevel(int levelIndex);

    /// <summary>Called after each level has started.</summary>
    void StartSolver();

    /// <summary>Called when the solver's run is over.</summary>
    void StopSolver();

    /// <summary>Returns the id of the spreadsheet document to which rows are written.</summary>
    string GetGoogleSheetId();
}
