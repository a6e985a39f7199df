namespace Zephra;

using static TileType;

/// <summary>
/// Makes the rows of the endless mode in packs of ten. A pack is planned before its first row: how many blocks each row gets, and which
/// rows have a block with double life. The special blocks of a pack are in a bag, from which its rows draw.
/// </summary>
public sealed class ClassicRows(Random random)
{
    public const int Width = 9;

    const int PackRows = 10;

    /// <summary>Rows with fewer free cells than this get at most one special block.</summary>
    const int RoomForTwo = 3;

    /// <summary>From this row on, it's random how many rows of a pack have a block with double life.</summary>
    const int FirstLuckyRow = 51;

    /// <summary>
    /// For each pack of ten rows, the number of rows with no block, with one block, and so on up to nine blocks. The last entry is also
    /// used for all later packs.
    /// </summary>
    static readonly int[][] brickCountTable =
    [
        [0, 0, 2, 2, 2, 2, 2, 0, 0, 0],
        [0, 0, 2, 2, 2, 2, 2, 0, 0, 0],
        [0, 0, 1, 1, 2, 2, 2, 2, 0, 0],
        [0, 0, 0, 2, 2, 1, 2, 3, 0, 0],
        [0, 0, 0, 1, 2, 1, 3, 2, 1, 0],
        [0, 0, 0, 0, 2, 2, 2, 3, 1, 0],
        [0, 0, 0, 0, 2, 1, 1, 4, 1, 1],
        [0, 0, 0, 0, 0, 2, 2, 3, 2, 1],
        [0, 0, 0, 0, 0, 1, 2, 4, 2, 1],
        [0, 0, 0, 0, 0, 0, 4, 3, 2, 1],
        [0, 0, 0, 0, 0, 0, 4, 3, 2, 1],
        [0, 0, 0, 0, 0, 0, 3, 3, 2, 2],
    ];

    static readonly TileType[] specialTypes = [ROWHIT, COLUMNHIT, BALLCOPY, MOVEUP, BOMB, RANDOMBOMB, CROSSBOMB, CO];

    /// <summary>For each pack of ten rows, the number of blocks of each special type in the bag.</summary>
    static readonly int[][] specialCountTable =
    [
        [1, 0, 0, 0, 0, 0, 0, 0],
        [1, 1, 0, 0, 0, 0, 0, 1],
        [0, 0, 0, 1, 0, 0, 0, 1],
        [1, 0, 0, 0, 0, 1, 0, 2],
        [1, 0, 1, 1, 0, 0, 0, 2],
        [0, 1, 0, 0, 1, 0, 0, 3],
        [1, 0, 0, 1, 0, 0, 1, 3],
        [0, 1, 0, 0, 0, 1, 0, 4],
        [1, 0, 0, 1, 0, 0, 0, 4],
        [0, 1, 1, 0, 0, 0, 0, 5],
        [1, 0, 0, 1, 0, 0, 0, 6],
        [0, 1, 0, 0, 1, 1, 0, 6],
        [1, 0, 0, 1, 0, 0, 0, 6],
        [0, 1, 1, 0, 0, 0, 1, 6],
    ];

    /// <summary>
    /// For each pack of ten rows, the number of rows that have a block with double life. From <see cref="FirstLuckyRow"/> on, that number
    /// is random, and the table has its maximum. The last entry is also used for all later packs.
    /// </summary>
    static readonly int[] doubleLifeTable = [0, 0, 1, 1, 1, 2, 2, 2, 2, 3, 3];

    readonly int[] rowsLeft = new int[Width + 1];
    int plannedPack = -1;
    readonly List<TileType> bag = [];
    readonly HashSet<int> doubledRows = [];

    /// <summary>Makes the row for a turn. Turns count from 1.</summary>
    public TileData[] Next(int turnCount)
    {
        int brickCount = GetBrickCount(turnCount);
        var specials = GetSpecialBrickTypes(brickCount);
        var tiles = GetBrickArrangeList(brickCount, GetBallCount(brickCount, specials.Count), specials);
        SetLife(turnCount, tiles);
        SetDoubleLife(turnCount, tiles);
        return tiles;
    }

    // ---- Ten rows ----

    static T At<T>(T[] table, int pack) => table[Math.Min(pack, table.Length - 1)];

    void Plan(int pack)
    {
        plannedPack = pack;
        At(brickCountTable, pack).CopyTo(rowsLeft, 0);
        int slots = rowsLeft.Select((rows, brickCount) => rows * GetSlots(brickCount)).Sum();
        bag.Clear();
        int[] counts = pack < specialCountTable.Length ? specialCountTable[pack] : GetLateSpecials(pack);
        for (int kind = 0; kind < counts.Length; kind++) bag.AddRange(Enumerable.Repeat(specialTypes[kind], counts[kind]));
        bag.AddRange(Enumerable.Repeat(NONE, Math.Max(0, slots - bag.Count)));

        int doubled = At(doubleLifeTable, pack);
        if (pack * PackRows + 1 >= FirstLuckyRow) doubled = random.Next(doubled) + 1;
        int[] rows = [.. Enumerable.Range(0, PackRows)];
        random.Shuffle(rows);
        doubledRows.Clear();
        doubledRows.UnionWith(rows.Take(doubled));
    }

    static int GetSlots(int brickCount) => Width - brickCount >= RoomForTwo ? 2 : Math.Min(1, Width - brickCount);

    /// <summary>Returns the number of blocks of each special type for packs after the end of the table.</summary>
    static int[] GetLateSpecials(int pack)
    {
        int If(bool isTurn) => isTurn ? 1 : 0;
        return
        [
            If(pack % 2 == 0), If(pack % 2 == 1), If(pack % 3 == 1), If(pack % 2 == 0), If(pack % 6 == 5), If(pack % 4 == 3),
            If(pack % 6 == 1), 6,
        ];
    }

    // ---- One row ----

    /// <summary>
    /// Chooses the number of blocks in a row. A pack begins with its emptiest row, and one of its fullest rows comes in the second half.
    /// </summary>
    int GetBrickCount(int turnCount)
    {
        var (pack, row) = Math.DivRem(turnCount - 1, PackRows);
        if (pack != plannedPack || rowsLeft.Sum() == 0) Plan(pack);
        int lowest = Array.FindIndex(rowsLeft, rows => rows > 0), highest = Array.FindLastIndex(rowsLeft, rows => rows > 0);
        int[] candidates = row == 0 ? [lowest] :
        [
            .. Enumerable.Range(lowest, highest - lowest + 1)
                .Where(count => rowsLeft[count] > (count == highest && row <= PackRows / 2 ? 1 : 0)).DefaultIfEmpty(highest),
        ];
        int chosen = candidates[random.Next(candidates.Length)];
        rowsLeft[chosen]--;
        return chosen;
    }

    /// <summary>Draws special blocks from the bag. Some of the bag's entries are empty, so a row may get none.</summary>
    List<TileType> GetSpecialBrickTypes(int brickCount)
    {
        List<TileType> drawn = [];
        for (int slot = 0; slot < GetSlots(brickCount); slot++)
        {
            int at = random.Next(bag.Count);
            if (bag[at] != NONE) drawn.Add(bag[at]);
            bag.RemoveAt(at);
        }
        return drawn;
    }

    /// <summary>Returns the number of extra balls: one if there's a free cell, otherwise none.</summary>
    static int GetBallCount(int brickCount, int specialBrickTypesCount) => brickCount + specialBrickTypesCount < Width ? 1 : 0;

    TileData[] GetBrickArrangeList(int brickCount, int ballCount, List<TileType> specials)
    {
        TileType[] types =
        [
            .. Enumerable.Repeat(NORMAL, brickCount), .. specials, .. Enumerable.Repeat(BALLADD, ballCount),
            .. Enumerable.Repeat(NONE, Width - brickCount - specials.Count - ballCount),
        ];
        random.Shuffle(types);
        return [.. types.Select(type => new TileData(type, 0, 0, 0))];
    }

    void SetLife(int turnCount, TileData[] tiles)
    {
        foreach (var tile in tiles)
            tile.life = tile.type switch
            {
                NONE => 0,
                BALLADD => 1,
                _ => turnCount <= 5 ? turnCount : random.Next(turnCount <= 10 ? turnCount : turnCount - 1, turnCount + 5),
            };
    }

    void SetDoubleLife(int turnCount, TileData[] tiles)
    {
        if (!doubledRows.Contains((turnCount - 1) % PackRows)) return;
        var bricks = Array.FindAll(tiles, tile => tile.type is not (NONE or BALLADD));
        if (bricks.Length > 0) bricks[random.Next(bricks.Length)].life *= 2;
    }
}
