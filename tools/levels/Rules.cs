/*
 * Checks a level and yields one line of text for each fault, so an empty sequence means that the
 * level obeys. Faults compares the sizes first, because all later indexing relies on them, then
 * goes through the blocks one by one, and at last looks at the board as a whole. Row 0 is the
 * bottom row, and a cell's index is x + row * width. The pass over the blocks marks the cells they
 * cover, and the later check of the view's top row reads those marks. Unreachable floods the board
 * from below.
 */
namespace Zephra.Tools.Levels;

using static TileType;

/// What a level must obey: the placement rules of the level editor, and that no level can get stuck.
static class Rules
{
    /// <summary>
    /// Rows count from 0, so a block that must be broken may start in the fourth row at the lowest.
    /// </summary>
    const int MostLife = 499, LowestRow = 3;

    public static IEnumerable<string> Faults(LevelData level)
    {
        var tiles = level.tiles;
        if (tiles.Count != level.width * level.height)
        {
            yield return $"{tiles.Count} tiles instead of {level.width} x {level.height}";
            yield break;
        }
        // The check of the view's top row reads row visibleHeight - 1 and counts the rows above
        // it, so a view taller than the board would make it throw.
        if (level.visibleHeight > level.height)
        {
            yield return "more visible rows than rows";
            yield break;
        }
        if (level.ballCount < 1) yield return "no balls";
        if (!Enum.IsDefined(level.type)) yield return $"type {level.type}";
        if (level.star1 > level.star2 || level.star2 > level.star3) yield return "star scores don't rise";

        var covered = new bool[tiles.Count];
        for (int i = 0; i < tiles.Count; i++)
        {
            var tile = tiles[i];
            if (tile.type == NONE) continue;
            int x = i % level.width, row = i / level.width, size = tile.type.Size();
            string place = Place(level, x, row);
            if (!Enum.IsDefined(tile.type)) yield return $"{place} is no block";
            if (tile.life is < 1 or > MostLife) yield return $"{place} has life {tile.life}";
            if (BallsIn(tile.type) is { } balls && balls != tile.life) yield return $"{place} gives {tile.life} balls";
            // The range is signed: in a board 9 wide, a block at x = 7 may have a range from -7 to
            // 1.
            if (x + tile.moveRange < 0 || x + tile.moveRange >= level.width) yield return $"{place} slides off the board";
            if (tile.rotDir is < -1 or > 1 || tile.rotDir != 0 && tile.type != ROT) yield return $"{place} turns by {tile.rotDir}";
            if (tile.type.StaysPut() && row >= level.visibleHeight) yield return $"{place} is out of view and would never come down";
            if (tile.type.Counts() && row < LowestRow) yield return $"{place} starts too close to the ground";
            for (int cell = 0; cell < size * size; cell++)
            {
                // The tile stands for the block's lower left cell. With size 2, cell 3 is one to
                // the right and one up. The edge is tested before the index is used, as a cell
                // past the right edge would otherwise be taken for one in the next row.
                int right = x + cell % size, up = row + cell / size, at = right + up * level.width;
                if (right >= level.width || up >= level.height) yield return $"{place} sticks out of the board";
                else if (covered[at] || cell > 0 && tiles[at].type != NONE) yield return $"{place} overlaps another block";
                else covered[at] = true;
            }
        }

        int Count(TileType type) => tiles.Count(tile => tile.type == type);
        if (!tiles.Exists(tile => tile.type.Counts())) yield return "nothing to break";
        if (Count(KEY) > 1) yield return "more than one key";
        if (Count(LOCK) > 0 && Count(KEY) == 0) yield return "a lock without a key";
        if (Count(PORTALIN) != Count(PORTALOUT) || Count(PORTALIN) > 1) yield return "portals come as one pair";

        for (int x = 0; x < level.width; x++)
            if (level.TypeAt(x, level.visibleHeight - 1) == INFINITYFIXED && Waits(x))
                yield return $"column {x + 1}: a wall in the top row of the view holds up for ever what waits above it";
        // Reads the marks, not the tiles, so that every cell of a big block counts. If the whole
        // board is in view, the range is empty and nothing waits.
        bool Waits(int x) => Enumerable.Range(level.visibleHeight, level.height - level.visibleHeight)
            .Any(row => covered[x + row * level.width]);

        foreach (var (x, row) in Unreachable(level, INFINITYFIXED)) yield return $"{Place(level, x, row)} can't be reached";
        // Here locks stop the flood as walls do, so a key that it doesn't touch can only be had by
        // breaking a lock first.
        foreach (var (x, row) in Unreachable(level, INFINITYFIXED, LOCK))
            if (level.TypeAt(x, row) == KEY) yield return "the key lies behind its own locks";
    }

    static string Place(LevelData level, int x, int row) => $"column {x + 1}, row {row + 1}: {level.TypeAt(x, row)}";

    static int? BallsIn(TileType type) => type switch { BALLADD => 1, BALLADD2 => 2, BALLADD3 => 3, _ => null };

    /// Blocks to break that no ball can get at, even when everything but the given types is gone.
    static IEnumerable<(int X, int Row)> Unreachable(LevelData level, params TileType[] solid)
    {
        // The extra row above the board is open, so the flood can pass over the top and come down
        // into other columns.
        var seen = new bool[level.width, level.height + 1];
        var open = new Queue<(int X, int Row)>(Enumerable.Range(0, level.width).Select(x => (x, 0)));
        foreach (var (x, row) in open) seen[x, row] = true;
        while (open.TryDequeue(out var at))
            foreach (var (x, row) in new[] { (at.X - 1, at.Row), (at.X + 1, at.Row), (at.X, at.Row - 1), (at.X, at.Row + 1) })
            {
                if (x < 0 || row < 0 || x >= level.width || row > level.height || seen[x, row]) continue;
                // A solid cell is marked when it's touched but not put in the queue: it can be
                // hit, but nothing passes through it.
                seen[x, row] = true;
                if (row == level.height || !solid.Contains(level.TypeAt(x, row))) open.Enqueue((x, row));
            }
        for (int i = 0; i < level.tiles.Count; i++)
        {
            var (row, x) = Math.DivRem(i, level.width);
            if (level.tiles[i].type.Counts() && !seen[x, row]) yield return (x, row);
        }
    }
}
