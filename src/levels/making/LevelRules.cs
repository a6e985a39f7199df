namespace Zephra;

using static TileType;

/// What a level must obey: where blocks may be placed, and that no level can get stuck.
public static class LevelRules
{
    public const int MostLife = 499;
    const int LowestRow = 3;

    public static IEnumerable<LevelFault> Faults(LevelData level)
    {
        var tiles = level.tiles;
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
        if (level.star1 < 1) yield return new("no score for the first star");
        if (level.star1 > level.star2 || level.star2 > level.star3) yield return new("star scores don't rise");

        var covered = new bool[tiles.Count];
        for (int i = 0; i < tiles.Count; i++)
        {
            var tile = tiles[i];
            if (tile.type == NONE) continue;
            int x = i % level.width, row = i / level.width;
            var kind = tile.type.Kind;
            LevelFault At(string text, LevelFaultKind fault = default) => new($"{Place(level, x, row)} {text}", fault, i);
            if (tile.life > MostLife) yield return At($"has life {tile.life}", LevelFaultKind.OverLife);
            else if (tile.life < 1) yield return At($"has life {tile.life}");
            if (kind.Balls > 0 && kind.Balls != tile.life) yield return At($"gives {tile.life} balls");
            if (x + tile.moveRange < 0 || x + tile.moveRange >= level.width) yield return At("slides off the board");
            if (tile.rotDir is < -1 or > 1 || tile.rotDir != 0 && tile.type != ROT) yield return At($"turns by {tile.rotDir}");
            if (kind.IsFixed && row >= level.visibleHeight) yield return At("is out of view and would never come down", LevelFaultKind.Unmovable);
            if (kind.IsToBreak && row < LowestRow) yield return At("starts too close to the ground");
            for (int cell = 0; cell < kind.Span * kind.Span; cell++)
            {
                int right = x + cell % kind.Span, up = row + cell / kind.Span, at = right + up * level.width;
                if (right >= level.width || up >= level.height) yield return At("sticks out of the board");
                else if (covered[at] || cell > 0 && tiles[at].type != NONE) yield return At("overlaps another block");
                else covered[at] = true;
            }
        }

        int Count(TileType type) => tiles.Count(tile => tile.type == type);
        if (!tiles.Exists(tile => tile.type.Kind.IsToBreak)) yield return new("nothing to break");
        if (Count(KEY) > 1) yield return new("more than one key");
        if (Count(LOCK) > 0 && Count(KEY) == 0)
            yield return new("a lock without a key", LevelFaultKind.NoKey, tiles.FindIndex(static tile => tile.type == LOCK));
        if (Count(PORTALIN) != Count(PORTALOUT) || Count(PORTALIN) > 1) yield return new("portals come as one pair");

        for (int x = 0; x < level.width; x++)
            if (TypeAt(level, x, level.visibleHeight - 1) == INFINITYFIXED && Waits(x))
                yield return new($"column {x + 1}: a wall in the top row of the view holds up for ever what waits above it");
        bool Waits(int x) => Enumerable.Range(level.visibleHeight, level.height - level.visibleHeight)
            .Any(row => covered[x + row * level.width]);

        foreach (var (x, row) in Unreachable(level, INFINITYFIXED))
            yield return new($"{Place(level, x, row)} can't be reached", Cell: x + row * level.width);
        foreach (var (x, row) in Unreachable(level, INFINITYFIXED, LOCK))
            if (TypeAt(level, x, row) == KEY) yield return new("the key lies behind its own locks");
    }

    static TileType TypeAt(LevelData level, int x, int row) => level.tiles[x + row * level.width].type;

    static string Place(LevelData level, int x, int row) => $"column {x + 1}, row {row + 1}: {TypeAt(level, x, row)}";

    /// Blocks to break that no ball can get at, even when everything but the given types is gone.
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
