namespace Zephra;

/// <summary>The result of a level, for sheets that need no further details.</summary>
public sealed record SolverResult(int LevelIndex, string EndResult, int InitialMoveCount, int UsedMoveCount, int RetryCount)
    : IBaseSheetData
{
    public string[] GetValue() => [$"{LevelIndex}", EndResult, $"{RetryCount}", $"{InitialMoveCount}", $"{UsedMoveCount}"];
}
