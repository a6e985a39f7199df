namespace Zephra;

/// The kinds of blocks, before, during and after what they do.
static class BlockScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("blocks", stage => Board(stage,
            "normal 3, fixed 5, infinityfixed 0, co 6, cc 6, fco 6, fcc 6, coinadd 4, key 5",
            "bomb 5, columnbomb 12, crossbomb 7, aroundbomb 25, randombomb 6, chain 4, chain 120, allbomb 40")),
        new("block-crash", stage =>
        {
            var game = Board(stage, "normal 1, normal 2, normal 3, normal 4, normal 5, normal 6");
            foreach (var block in game.RemoveBlocks.ToArray()) block.DecreaseLife(6);
            stage.Seconds(0.12);
        }),
    ];

    /// Rows of tiles, the highest first, as "kind life".
    public static GameManager Board(Stage stage, params string[] rows)
    {
        var tiles = rows.Reverse().SelectMany(row => row.Split(", ").Select(Tile).Concat(Enumerable.Repeat(Tile("none 0"), 9)).Take(9));
        return PlayScreens.Play(stage, new()
        {
            tiles = [.. Enumerable.Repeat(Tile("none 0"), 27), .. tiles], height = rows.Length + 3, visibleHeight = 14, ballCount = 30,
        });
    }

    static TileData Tile(string text)
    {
        string[] words = text.Split(' ');
        return new(Enum.Parse<TileType>(words[0], ignoreCase: true), int.Parse(words[1]), 0, 0);
    }
}
