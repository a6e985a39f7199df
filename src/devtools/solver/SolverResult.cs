namespace Zephra;

/// <summary>How a level has ended, for a sheet that doesn't need to know more.</summary>
public sealed record SolverResult(int LevelIndex, string EndResult, int InitialMoveCount, int UsedMoveCount, int RetryCount)
    : IBaseSheetData
{
    public string[] GetValue() => [$"{LevelIndex}", EndResult, $"{RetryCount}", $"{InitialMoveCount}", $"{UsedMoveCount}"];
}
