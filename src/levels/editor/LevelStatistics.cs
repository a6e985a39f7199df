namespace Zephra;

using static TileType;

/// <summary>Counts the blocks of a level.</summary>
public static class LevelStatistics
{
    const int FirstPack = 10, LaterPack = 15, MaxPacks = 100;

    /// <summary>The families of blocks that the editor's panel counts: the name and the types of each.</summary>
    public static readonly (string Name, TileType[] Types)[] Families =
    [
        ("normal", [NORMAL]), ("ld", [LD]), ("lu", [LU]), ("rd", [RD]), ("ru", [RU]), ("rowhit", [ROWHIT]), ("columnhit", [COLUMNHIT]),
        ("coinadd", [COINADD]), ("fixed", [FIXED]), ("infinityfixed", [INFINITYFIXED]), ("ghost", [GO, GC]), ("rot", [ROT]),
        ("chain", [CHAIN]), ("txt", [TXT]), ("bomb", [BOMB]), ("balladd", [BALLADD, BALLADD2, BALLADD3]), ("booster", [BOOSTER]),
    ];

    public static int Count(IEnumerable<TileData> tiles, params TileType[] types) => tiles.Count(tile => types.Contains(tile.type));

    public static int CountSliding(IEnumerable<TileData> tiles) => tiles.Count(tile => tile.moveRange != 0 && tile.type.Kind.IsCounted);

    /// <summary>Returns the number of blocks, and their average life.</summary>
    public static (int Total, int Life) GetLife(IEnumerable<TileData> tiles)
    {
        TileData[] blocks = [.. tiles.Where(tile => tile.type.Kind.IsCounted)];
        return (blocks.Length, blocks.Length == 0 ? 0 : blocks.Sum(tile => tile.life) / blocks.Length);
    }

    // ---- For the spreadsheet ----

    /// <summary>
    /// Returns the number of the pack that a level is in. Packs count from 1, level indexes from 0. The first pack has ten levels, all
    /// others have fifteen. Returns -1 if there's no such pack.
    /// </summary>
    public static int CalcPackIndex(int levelIndex)
    {
        int pack = levelIndex < FirstPack ? 1 : (levelIndex - FirstPack) / LaterPack + 2;
        return pack <= MaxPacks ? pack : -1;
    }

    public static int CalcBlockCount(LevelData level, params TileType[] types) => Count(level.tiles, types);
    public static int CalcMoveBlockCount(LevelData level) => level.tiles.Count(tile => tile.moveRange != 0);
    public static int CalcRotateBlockCount(LevelData level) => level.tiles.Count(tile => tile.rotDir != 0);

    /// <summary>Returns the number of blocks, steel blocks included.</summary>
    public static int CalcTotalBlockCount(LevelData level) =>
        level.tiles.Count(tile => tile.type == INFINITYFIXED || tile.type.Kind.IsCounted);

    /// <summary>Returns the average life of the blocks. Steel blocks are counted, with a life of 0.</summary>
    public static int CalcAvgBlockLife(LevelData level) =>
        level.tiles.Where(tile => tile.type.Kind.IsCounted).Sum(tile => tile.life) / Math.Max(1, CalcTotalBlockCount(level));
}
