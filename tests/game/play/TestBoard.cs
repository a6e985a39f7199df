using System.Numerics;

namespace Zephra.Game.Tests;

/// <summary>A little level and its only ball, which flies straight up through the middle column when nothing else is said.</summary>
sealed class TestBoard
{
    public Stage Stage { get; } = new();
    public GameManager Game { get; }

    public TestBoard(string rows, int balls = 1, int visibleHeight = 12)
    {
        Startup.Register();
        Game = PlayScreens.Play(Stage, LittleLevel.Parse(rows, balls, visibleHeight));
    }

    /// <summary>
    /// What is left, written like the level, from its highest row down to its lowest. What can't be hurt now has an "x" behind it.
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

    /// <summary>The first block of a kind.</summary>
    public T Get<T>() where T : CBlock => Game.Blocks.OfType<T>().First();

    public void Shoot(Vector2? direction = null) => Game.ShootBall(Game.EndPoint + (direction ?? Vector2.UnitY));

    /// <summary>A whole turn: until the next shot is possible or the level is over.</summary>
    public void Play(Vector2? direction = null)
    {
        Shoot(direction);
        Stage.Until(() => Game.State is GameManager.STATE.CAN_INPUT or GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER);
    }
}
