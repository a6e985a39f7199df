namespace Zephra;

using static TileType;

/// <summary>What a level consists of.</summary>
public static class LevelStatistics
{
    const int FirstPack = 10, LaterPack = 15, MostPacks = 100;

    /// <summary>What the editor's page tells while somebody draws: a name, the types that belong to it, and how many there are.</summary>
    public static readonly (string Name, TileType[] Types)[] Families =
    [
        ("normal", [NORMAL]), ("ld", [LD]), ("lu", [LU]), ("rd", [RD]), ("ru", [RU]), ("rowhit", [ROWHIT]), ("columnhit", [COLUMNHIT]),
        ("coinadd", [COINADD]), ("fixed", [FIXED]), ("infinityfixed", [INFINITYFIXED]), ("ghost", [GO, GC]), ("rot", [ROT]),
        ("chain", [CHAIN]), ("txt", [TXT]), ("bomb", [BOMB]), ("balladd", [BALLADD, BALLADD2, BALLADD3]), ("booster", [BOOSTER]),
    ];

    public static int Count(IEnumerable<TileData> tiles, params TileType[] types) => tiles.Count(tile => types.Contains(tile.type));

    public static int CountSliding(IEnumerable<TileData> tiles) =>
        tiles.Count(tile => tile.moveRange != 0 && tile.type.Kind.IsCounted);

    /// <summary>Blocks, and the life that one of them has on average.</summary>
    public static (int Total, int Life) GetLife(IEnumerable<TileData> tiles)
    {
        TileData[] blocks = [.. tiles.Where(tile => tile.type.Kind.IsCounted)];
        return (blocks.Length, blocks.Length == 0 ? 0 : blocks.Sum(tile => tile.life) / blocks.Length);
    }

    // ---- For the spreadsheet ----

    /// <summary>The first pack has ten levels, the others fifteen; -1 beyond the last. The index is from 0.</summary>
    public static int CalcPackIndex(int levelIndex)
    {
        int pack = levelIndex < FirstPack ? 1 : (levelIndex - FirstPack) / LaterPack + 2;
        return pack <= MostPacks ? pack : -1;
    }

    public static int CalcBlockCount(LevelData level, params TileType[] types) => Count(level.tiles, types);
    public static int CalcMoveBlockCount(LevelData level) => level.tiles.Count(static tile => tile.moveRange != 0);
    public static int CalcRotateBlockCount(LevelData level) => level.tiles.Count(static tile => tile.rotDir != 0);

    /// <summary>Here walls count as blocks.</summary>
    public static int CalcTotalBlockCount(LevelData level) =>
        level.tiles.Count(tile => tile.type == INFINITYFIXED || tile.type.Kind.IsCounted);

    /// <summary>Walls have no life to add, but are among those that share it.</summary>
    public static int CalcAvgBlockLife(LevelData level) =>
        level.tiles.Where(tile => tile.type.Kind.IsCounted).Sum(tile => tile.life) / Math.Max(1, CalcTotalBlockCount(level));
}
