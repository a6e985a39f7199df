namespace Zephra;

using static TileType;

/// <summary>
/// The rules that all levels must obey: where blocks may be placed, and that no level can get stuck. The editor, the tools and the build
/// use them.
/// </summary>
public static class LevelRules
{
    const int MaxLife = 499;

    /// <summary>The largest number of columns, and of rows, that a level can have.</summary>
    const int MaxSide = 99;

    const int MinRow = 3;

    /// <summary>Returns why a level of this size can't be loaded, or null if it can.</summary>
    public static string? RefuseSize(int width, int height) => width is > 0 and <= MaxSide && height is > 0 and <= MaxSide ? null
        : $"A board has 1 to {MaxSide} columns and rows, not {width} x {height}.";

    public static IEnumerable<LevelFault> Faults(LevelData level)
    {
        var tiles = level.tiles;
        if (RefuseSize(level.width, level.height) is { } refusal)
        {
            yield return new(refusal);
            yield break;
        }
        if (tiles.Count != level.width * level.height)
        {
            yield return new($"{tiles.Count} tiles instead of {level.width} x {level.height}");
            yield break;
        }
        if (level.visibleHeight > level.height)
        {
            yield return new("more visible rows than rows");
            yield break;
        }
        if (level.ballCount < 1) yield return new("no balls");
        if (!Enum.IsDefined(level.type)) yield return new($"type {level.type}");
        if (level.star1 > level.star2 || level.star2 > level.star3) yield return new("star scores don't rise");

        foreach (var fault in Misplaced(level)) yield return fault;
        for (int i = 0; i < tiles.Count; i++)
        {
            var tile = tiles[i];
            if (tile.type == NONE) continue;
            if (tile.life > MaxLife) yield return At(level, i, $"has life {tile.life}", LevelFaultKind.OverLife);
            else if (tile.life < 1) yield return At(level, i, $"has life {tile.life}");
            if (tile.type.Kind is { Balls: > 0 and var balls } && balls != tile.life) yield return At(level, i, $"gives {tile.life} balls");
            if (tile.type.Kind.IsToBreak && i / level.width < MinRow) yield return At(level, i, "starts too close to the ground");
        }

        int Count(TileType type) => tiles.Count(tile => tile.type == type);
        if (!tiles.Exists(tile => tile.type.Kind.IsToBreak)) yield return new("nothing to break");
        if (Count(LOCK) > 0 && Count(KEY) == 0)
            yield return new("a lock without a key", LevelFaultKind.NoKey, tiles.FindIndex(tile => tile.type == LOCK));
        if (Count(PORTALIN) != Count(PORTALOUT) || Count(PORTALIN) > 1) yield return new("portals come as one pair");

        for (int x = 0; x < level.width; x++)
            if (TypeAt(level, x, level.visibleHeight - 1) == INFINITYFIXED && Waits(x))
                yield return new($"column {x + 1}: the blocks above the view never come down, as there's a wall in its top row");
        bool Waits(int column) => Enumerable.Range(0, tiles.Count)
            .Any(i => tiles[i].type != NONE && CellsOf(level, i).Any(cell => cell.X == column && cell.Row >= level.visibleHeight));

        foreach (var (x, row) in Unreachable(level, INFINITYFIXED))
            yield return new($"{Place(level, x, row)} can't be reached", Cell: x + row * level.width);
        foreach (var (x, row) in Unreachable(level, INFINITYFIXED, LOCK))
            if (TypeAt(level, x, row) == KEY) yield return new("the key lies behind its own locks");
    }

    /// <summary>
    /// Finds blocks that can't be at their position, or that can't move as they should. The editor doesn't let anybody place them.
    /// </summary>
    public static IEnumerable<LevelFault> Misplaced(LevelData level)
    {
        var tiles = level.tiles;
        var covered = new bool[tiles.Count];
        List<int> sliding = [];
        for (int i = 0; i < tiles.Count; i++)
        {
            var tile = tiles[i];
            if (tile.type == NONE) continue;
            int x = i % level.width, slid = x + tile.moveRange;
            if (slid < 0 || tile.moveRange > 0 && slid + tile.type.Kind.Span > level.width)
                yield return At(level, i, "slides off the board");
            else if (tile.moveRange != 0) sliding.Add(i);
            if (tile.rotDir is < -1 or > 1) yield return At(level, i, $"turns by {tile.rotDir}");
            if (tile.type.Kind.IsFixed && i / level.width >= level.visibleHeight)
                yield return At(level, i, "is out of view and would never come down", LevelFaultKind.Unmovable);
            foreach (var cell in CellsOf(level, i))
            {
                int at = cell.X + cell.Row * level.width;
                if (cell.X >= level.width || cell.Row >= level.height) yield return At(level, i, "sticks out of the board");
                else if (covered[at] || at != i && tiles[at].type != NONE) yield return At(level, i, "overlaps another block");
                else covered[at] = true;
            }
        }
        foreach (var (left, right) in sliding.Zip(sliding.Skip(1)))
            if (left / level.width == right / level.width && Collide(level, left, right))
                yield return At(level, right, "slides into another one that slides");
        if (tiles.Count(tile => tile.type == KEY) > 1) yield return new("more than one key");
    }

    /// <summary>
    /// Whether two sliding blocks of a row ever meet. Both slide at the same speed. It's enough to check a distance of twice the product of
    /// their ranges, in cells: after it, both are back where they began.
    /// </summary>
    static bool Collide(LevelData level, int left, int right)
    {
        var (one, other) = (level.tiles[left], level.tiles[right]);
        return Enumerable.Range(0, 2 * Math.Abs(one.moveRange * other.moveRange)).Any(cells =>
            left + BlockMotion.Aside(cells, one.moveRange) + one.type.Kind.Span > right + BlockMotion.Aside(cells, other.moveRange));
    }

    /// <summary>Returns the cells that a block covers, its own one included. Some can lie outside of the board.</summary>
    static IEnumerable<(int X, int Row)> CellsOf(LevelData level, int block)
    {
        int span = level.tiles[block].type.Kind.Span;
        for (int cell = 0; cell < span * span; cell++) yield return (block % level.width + cell % span, block / level.width + cell / span);
    }

    static LevelFault At(LevelData level, int cell, string text, LevelFaultKind kind = default) =>
        new($"{Place(level, cell % level.width, cell / level.width)} {text}", kind, cell);

    static TileType TypeAt(LevelData level, int x, int row) => level.tiles[x + row * level.width].type;

    static string Place(LevelData level, int x, int row) => $"column {x + 1}, row {row + 1}: {TypeAt(level, x, row)}";

    /// <summary>
    /// Finds blocks that must be broken, but are enclosed by blocks of the `solid` types. No ball can reach them, even if all other blocks
    /// are gone.
    /// </summary>
    static IEnumerable<(int X, int Row)> Unreachable(LevelData level, params TileType[] solid)
    {
        var seen = new bool[level.width, level.height + 1];
        var open = new Queue<(int X, int Row)>(Enumerable.Range(0, level.width).Select(x => (x, 0)));
        foreach (var (x, row) in open) seen[x, row] = true;
        while (open.TryDequeue(out var at))
            foreach (var (x, row) in new[] { (at.X - 1, at.Row), (at.X + 1, at.Row), (at.X, at.Row - 1), (at.X, at.Row + 1) })
            {
                if (x < 0 || row < 0 || x >= level.width || row > level.height || seen[x, row]) continue;
                seen[x, row] = true;
                if (row == level.height || !solid.Contains(TypeAt(level, x, row))) open.Enqueue((x, row));
            }
        for (int i = 0; i < level.tiles.Count; i++)
        {
            var (row, x) = Math.DivRem(i, level.width);
            if (level.tiles[i].type.Kind.IsToBreak && !seen[x, row]) yield return (x, row);
        }
    }
}
