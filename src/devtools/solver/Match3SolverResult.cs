namespace Zephra;

public enum Match3GameEndReason { WIN, MOVE, TIME_BOMB, CANCEL }

public sealed record Match3SolverHeader() : SheetTitles("RepoId", "AppVersion", "LevelIndex", "TryNumber", "EndResult", "InitialMoveCount",
    "UsedMoveCount", "ShuffleCount", "LeftMissions", "LeftEntities", "MoveCoordinates", "CascadeCount", "MaxCascadeCount", "StarCount",
    "DynamicDifficulty");

/// <summary>The result of a level in a match-3 game, with details of its moves.</summary>
public sealed record Match3SolverResult(int LevelIndex, Match3GameEndReason CustomEndResult) : IBaseSheetData
{
    public string RepoId { get; init; } = "";

    /// <summary>
    /// The number of this attempt at the level, from 1. The solver counts the attempt only after this result was created.
    /// </summary>
    public int TryNumber { get; init; } = SolverManager.playCount + 1;

    public string EndResult => $"{CustomEndResult}";
    public int InitialMoveCount { get; init; }
    public int UsedMoveCount { get; init; }
    public int ShuffleCount { get; init; }
    public IReadOnlyList<(string Name, int Count)> LeftMissions { get; init; } = [];
    public IReadOnlyList<(string Name, int Count)> LeftEntities { get; init; } = [];
    public List<(int X, int Y)> MoveCoordinates { get; } = [];
    public int CascadeCount { get; init; }
    public int MaxCascadeCount { get; init; }
    public int StarCount { get; init; }
    public int DynamicDifficulty { get; init; }

    public string[] GetValue() =>
    [
        RepoId, App.Version, $"{LevelIndex}", $"{TryNumber}", EndResult, $"{InitialMoveCount}", $"{UsedMoveCount}",
        $"{ShuffleCount}", Pairs(LeftMissions), Pairs(LeftEntities), Pairs(MoveCoordinates), $"{CascadeCount}", $"{MaxCascadeCount}",
        $"{StarCount}", $"{DynamicDifficulty}",
    ];

    static string Pairs<TFirst>(IEnumerable<(TFirst First, int Second)> pairs) =>
        string.Join(',', pairs.Select(pair => $"{pair.First}:{pair.Second}"));
}
