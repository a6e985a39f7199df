namespace Zephra;

/// Plays levels by itself for the developers; it isn't there yet.
public static class SolverManager
{
    public static bool IsActive => false;
    public static int CurrentLevelIndex => 0;

    /// Tries at the current level.
    public static int playCount => 0;

    public static void OnLevelFinished(bool isClear, CustomSolverResult result) { }
}
