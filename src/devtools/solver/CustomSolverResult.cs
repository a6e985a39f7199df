namespace Zephra;

/// <summary>The result of a level, as a row of the sheet.</summary>
public sealed record CustomSolverResult(int LevelIndex, bool IsCleared, int RetryCount, int UsedMoveCount, int RemoveCount, int FirstShot,
    int StarCount, bool IsKeyLevel, int RemainingBlockCount) : IBaseSheetData
{
    public static readonly SheetTitles Header = new("Level", "Cleared", "Retry", "Turns", "Best", "First", "Stars", "Key", "Left");

    public CustomSolverResult(GameResult result, GameManager game, int retryCount = 0)
        : this(result.LevelNumber, result.IsClear, retryCount, game.Play.turnCount, game.Play.removeCount, game.Play.firstShot,
            result.StarCount, game.Play.isKeyLevel, game.leftRemoveBlockCount) { }

    /// <summary>Empty in this game: whether the level was cleared has a column of its own.</summary>
    public string EndResult => "";
    public int InitialMoveCount => 0;

    public string[] GetValue() =>
    [
        $"{LevelIndex}", $"{IsCleared}", $"{RetryCount}", $"{UsedMoveCount}", $"{RemoveCount}", $"{FirstShot}", $"{StarCount}",
        $"{IsKeyLevel}", $"{RemainingBlockCount}",
    ];
}
