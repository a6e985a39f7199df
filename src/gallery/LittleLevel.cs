namespace Zephra;

/// <summary>Small levels that are written as text, for pictures and tests.</summary>
static class LittleLevel
{
    const int RowsBelow = 3;

    /// <summary>
    /// Parses a level. Rows are separated by slashes, the highest first, and tiles by commas. A tile is written as its type and its life.
    /// Two more numbers are optional: <see cref="TileData.moveRange"/> and <see cref="TileData.rotDir"/>. An empty cell is "-". The level
    /// is at least as wide as its longest row.
    /// </summary>
    public static LevelData Parse(string rows, int balls, int visibleHeight, int width = 1)
    {
        string[][] tiles = [.. rows.Split('/').Reverse().Select(row => row.Split(',', StringSplitOptions.TrimEntries))];
        width = Math.Max(width, tiles.Max(row => row.Length));
        return new()
        {
            key = "little", index = 1, width = width, height = RowsBelow + tiles.Length, visibleHeight = visibleHeight, ballCount = balls,
            tiles =
            [
                .. Enumerable.Repeat("-", RowsBelow * width).Select(Tile),
                .. tiles.SelectMany(row => row.Concat(Enumerable.Repeat("-", width - row.Length))).Select(Tile),
            ],
        };
    }

    static TileData Tile(string text)
    {
        if (text.Split(' ') is not [var kind, .. var rest] || kind is "" or "-") return new(TileType.NONE, 0, 0, 0);
        int[] numbers = [.. rest.Select(int.Parse), 0, 0];
        return new(Enum.Parse<TileType>(kind, ignoreCase: true), numbers[0], numbers[1], numbers[2]);
    }
}
