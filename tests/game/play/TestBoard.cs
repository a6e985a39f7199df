using System.Numerics;

namespace Zephra.Game.Tests;

/// A little level and its only ball, which flies straight up through the middle column when nothing else is said.
/// Rows are written from the top with slashes between them, their tiles with commas: kind, life, and if need be the cells that it slides
/// and the way that it turns. An empty cell is "-".
sealed class TestBoard
{
    const int RowsBelow = 3;

    public Stage Stage { get; } = new();
    public GameManager Game { get; }

    public TestBoard(string rows, int balls = 1, int visibleHeight = 12)
    {
        Startup.Register();
        string[][] tiles = [.. rows.Split('/').Reverse().Select(row => row.Split(',', StringSplitOptions.TrimEntries))];
        int width = tiles.Max(row => row.Length);
        var level = new LevelData { key = "board", width = width, height = RowsBelow + tiles.Length, visibleHeight = visibleHeight, ballCount = balls };
        for (int i = 0; i < width * level.height; i++)
        {
            var row = i < RowsBelow * width ? [] : tiles[i / width - RowsBelow];
            level.tiles.Add(i % width < row.Length ? Tile(row[i % width]) : new(TileType.NONE, 0, 0, 0));
        }
        Game = PlayScreens.Play(Stage, level);
    }

    static TileData Tile(string text)
    {
        if (text.Split(' ') is not [var kind, .. var rest] || kind == "-") return new(TileType.NONE, 0, 0, 0);
        int[] numbers = [.. rest.Select(int.Parse), 0, 0];
        return new(Enum.Parse<TileType>(kind, ignoreCase: true), numbers[0], numbers[1], numbers[2]);
    }

    /// What is left, from its highest row down to its lowest. What can't be hurt now has an "x" behind it.
    public string Rows
    {
        get
        {
            var left = Game.Blocks.OfType<CBlock>().Where(block => !block.IsRemove).ToLookup(block => (block.X, block.Height));
            if (left.Count == 0) return "";
            int top = left.Max(cell => cell.Key.Height), bottom = left.Min(cell => cell.Key.Height);
            return string.Join(" / ", Enumerable.Range(0, top - bottom + 1)
                .Select(i => string.Join(", ", Enumerable.Range(0, Game.Width).Select(x => Show(left[(x, top - i)].FirstOrDefault())))));
        }
    }

    static string Show(CBlock? block) => block == null ? "-" : $"{block.TT} {block.Life}{(block.IsOpen ? "" : "x")}".ToLowerInvariant();

    /// The first block of a kind.
    public T Get<T>() where T : CBlock => Game.Blocks.OfType<T>().First();

    public void Shoot(Vector2? direction = null) => Game.ShootBall(Game.EndPoint + (direction ?? Vector2.UnitY));

    /// A whole turn: until the next shot is possible or the level is over.
    public void Play(Vector2? direction = null)
    {
        Shoot(direction);
        Stage.Until(() => Game.State is GameManager.STATE.CAN_INPUT or GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER);
    }
}
