namespace Zephra;

/// <summary>
/// A cell on the level editor's board. If the same block is painted again and again, its life is doubled, then tripled, then set back.
/// </summary>
public sealed class EditTile(TileData tile)
{
    const int MaxTimes = 3;

    int baseLife = tile.life, times = 1;

    public TileData Data => tile;
    public TileType Type => tile.type;
    public BlockKind Kind => tile.type.Kind;
    public EditTile Copy() => new(new(tile.type, tile.life, tile.moveRange, tile.rotDir)) { baseLife = baseLife, times = times };

    public bool IsFree => tile.type == TileType.NONE;

    /// <summary>Sets the type of the cell's block. A cell that gets empty keeps its life for the next block.</summary>
    public void SetType(TileType type, int usualLife)
    {
        if (tile.type != type)
        {
            if (baseLife < 1 || !IsFree && !Kind.HasLife) baseLife = usualLife; // a token's number, for example, isn't a life
            tile.type = type;
            if (IsFree) (tile.moveRange, tile.rotDir) = (0, 0);
        }
        tile.life = Kind.Balls > 0 ? Kind.Balls : baseLife;
        times = 1;
    }

    public void SetLife(int life)
    {
        if (Kind.Balls > 0) return;
        (tile.life, baseLife, times) = (life, life, 1);
    }

    public void AddLife()
    {
        if (Kind.Balls > 0) return;
        times = times % MaxTimes + 1;
        tile.life = baseLife * times;
    }
}
