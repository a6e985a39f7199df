namespace Zephra;

/// The endless mode; it isn't open yet.
public sealed class ClassicMode : Singleton<ClassicMode>
{
    public int BestScore => 0;
    public bool IsNewRecord => false;

    public LevelData GenerateLevelData() => new() { height = 14, visibleHeight = 13, ballCount = 1 };

    /// The next row on top of the board.
    public TileData[] GetNextBricks(int turn) => [.. Enumerable.Range(0, 9).Select(_ => new TileData(TileType.NONE, 0, 0, 0))];

    /// Before SetScore, since it tells of the best score so far.
    public void SendLog(bool isClear) { }

    /// Keeps a new record.
    public void SetScore() { }
}
