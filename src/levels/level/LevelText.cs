namespace Zephra;

/// <summary>The form in which levels are made: a JSON object with one row of the board a line, the lowest first.</summary>
public static class LevelText
{
    /// <summary>What holds no level is an <see cref="InvalidDataException"/> that says why.</summary>
    public static LevelData Read(string text)
    {
        if (!Json.Compact.TryRead<LevelData>(text, out var level, out string error)) throw new InvalidDataException(error);
        if (LevelRules.RefuseSize(level.width, level.height) is { } refusal) throw new InvalidDataException(refusal);
        int cells = level.width * level.height, tiles = level.tiles?.Count(tile => tile != null) ?? 0;
        if (tiles < cells) throw new InvalidDataException($"The level has {tiles} tiles, too few for {level.width} x {level.height}");
        return level.tiles!.Find(tile => BlockKinds.Find(tile.type) == null) is { } tile
            ? throw new InvalidDataException($"{(int)tile.type} is no block") : level;
    }

    public static string Write(LevelData level)
    {
        var rows = level.tiles.Chunk(level.width).Select(row => string.Join(",", row.Select(Json.Compact.Write)));
        return Json.Compact.Write(level).Replace(Json.Compact.Write(level.tiles), $"[\n{string.Join(",\n", rows)}\n]") + "\n";
    }
}
