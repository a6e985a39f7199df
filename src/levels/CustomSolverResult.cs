namespace Zephra;

/// How the automatic player has ended a level.
public sealed record CustomSolverResult(int LevelIndex, bool IsCleared, int RetryCount, int UsedMoveCount, int RemoveCount, int FirstShot,
    int StarCount, bool IsKeyLevel, int RemainingBlockCount);
