using System.Numerics;

namespace Zephra.Game.Tests;

/// <summary>
/// A new player in a small level, by default with a single ball. A shot goes straight up if the test gives no direction; the first one
/// flies through the middle column.
/// </summary>
sealed class TestBoard
{
    public Stage Stage { get; } = BeginAnew();
    public GameManager Game { get; }

    public TestBoard(string rows, int balls = 1, int visibleHeight = 12)
    {
        Startup.Register();
        Game = PlayScreens.Play(Stage, LittleLevel.Parse(rows, balls, visibleHeight));
    }

    /// <summary>
    /// The blocks that are left, written like the level, the highest row first. Blocks that can't be damaged now have an "x" behind them.
    /// </summary>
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

    /// <summary>The first block of a class.</summary>
    public T Get<T>() where T : CBlock => Game.Blocks.OfType<T>().First();

    public void Shoot(Vector2? direction = null) => Game.ShootBall(Game.EndPoint + (direction ?? Vector2.UnitY));

    /// <summary>Shoots, and waits until the next shot is possible or the level is over.</summary>
    public void Play(Vector2? direction = null)
    {
        Shoot(direction);
        Stage.Until(() => Game.State is GameManager.STATE.CAN_INPUT or GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER);
    }
}
