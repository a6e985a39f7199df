namespace Zephra;

/// The endless mode; it isn't open yet.
public sealed class ClassicMode : Singleton<ClassicMode>
{
    public int BestScore => 0;
    public bool IsNewRecord => false;

    /// The next row on top of the board.
    public TileData[] GetNextBricks(int turn) => [.. Enumerable.Range(0, 9).Select(_ => new TileData(TileType.NONE, 0, 0, 0))];
}
