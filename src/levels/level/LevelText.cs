namespace Zephra;

/// The form in which levels are made: a JSON object with one row of the board a line, the lowest first.
public static class LevelText
{
    public static LevelData Read(string text)
    {
        var level = Json.Compact.Read<LevelData>(text) ?? throw new InvalidDataException("There is no level in the text");
        int cells = level.width * level.height;
        return level.tiles.Count >= cells ? level
            : throw new InvalidDataException($"The level has {level.tiles.Count} tiles, too few for {level.width} x {level.height}");
    }

    public static string Write(LevelData level)
    {
        var rows = level.tiles.Chunk(level.width).Select(row => string.Join(",", row.Select(Json.Compact.Write)));
        return Json.Compact.Write(level).Replace(Json.Compact.Write(level.tiles), $"[\n{string.Join(",\n", rows)}\n]") + "\n";
    }
}
