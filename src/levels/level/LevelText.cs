namespace Zephra;

/// <summary>The text format of levels: a JSON object with a line for each row of the board, the lowest one first.</summary>
public static class LevelText
{
    /// <summary>Reads a level. Throws an <see cref="InvalidDataException"/> with the reason if the text isn't a level.</summary>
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
