using System.Numerics;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures how long a frame of a level takes without rasterisation, and how many volleys a minute the game can simulate.
/// </summary>
static class PlayBenchmark
{
    const int Frames = 300, Columns = 12, Rows = 16, Lowest = 2;

    /// <summary>The life of each block: more than the balls can take away during the measurement.</summary>
    const int Life = 999;

    /// <summary>A level in which twelve blocks slide while the balls fly.</summary>
    const int BusiestLevel = 41;

    /// <summary>The factor for the game's speed at the end of a long volley.</summary>
    const int FastForward = 3;

    public static void Run(TextWriter output)
    {
        Rain(TextWriter.Null, 500); // lets the runtime optimise the code, and fills the cache of drawn numbers
        foreach (int balls in (int[])[0, 60, 500]) Rain(output, balls);
        PlayBusiestLevel(output);
        output.WriteLine($"volleys-on-one-core {VolleysAMinute():0} /min");
    }

    /// <summary>Measures frames while the given number of balls fly among about a hundred blocks.</summary>
    static void Rain(TextWriter output, int balls)
    {
        Launch(Begin(ClosedBoard(balls)), balls);
        Measure(output, $"play-{balls}-balls", 1);
    }

    static void PlayBusiestLevel(TextWriter output)
    {
        var game = Begin(Root.Data.pack[BusiestLevel - 1]);
        game.ShootBall(game.EndPoint + new Vector2(1, 2));
        Measure(output, "play-busiest-level-fast", FastForward);
    }

    static GameManager Begin(LevelData level)
    {
        var game = FastPlay.Begin(seed: 1);
        FastPlay.Start(level);
        return game;
    }

    /// <summary>
    /// Returns the number of volleys that the game simulates in a minute of processor time. The player doesn't try out shots, as that would
    /// be measured, too.
    /// </summary>
    static double VolleysAMinute()
    {
        const int warmUp = 30;
        int volleys = 0;
        TimeSpan start = default;
        var game = FastPlay.Begin(seed: 1);
        var player = new Player(game, seed: 1, isBeginner: false);
        for (int i = 0; i < Root.Data.pack.levelRecords.Count; i++)
        {
            if (i == warmUp)
            {
                start = Environment.CpuUsage.TotalTime;
                volleys = 0;
            }
            FastPlay.Start(Root.Data.pack[i]);
            for (; game.State == GameManager.STATE.CAN_INPUT; volleys++)
            {
                player.Shoot(volleys * 137.5f % 180);
                FastPlay.UntilTurn();
            }
            game.Release();
        }
        return volleys / (Environment.CpuUsage.TotalTime - start).TotalMinutes;
    }

    /// <summary>Measures frames while the player aims: the pointer moves all the time.</summary>
    static void Measure(TextWriter output, string name, int speed)
    {
        var place = Vector2.Transform(new Vector2(1, 1), View.ToWindow);
        Pointer.Press(place);
        FrameCosts.Measure(1);
        var costs = FrameCosts.Measure(Frames, i =>
        {
            Pointer.Move(place + new Vector2(i % 200 - 100, 0));
            Clock.Scale = speed;
        });
        output.WriteLine($"{name}-frame {costs.MedianWork:0.000} ms");
        output.WriteLine($"{name}-draw {costs.MedianDraw:0.000} ms");
        output.WriteLine($"{name}-allocated {costs.Bytes} bytes");
    }

    /// <summary>Lets balls start from the empty cells, in all directions.</summary>
    static void Launch(GameManager game, int balls)
    {
        var free = game.Blocks.FindAll(block => block is { TT: TileType.NONE, Height: > Lowest });
        for (int i = 0; i < balls; i++)
        {
            game.BallList[i].Owner.WorldPosition = free[i % free.Count]!.Position;
            game.BallList[i].Move((Vector2)Vec.Unit(i * 137.5));
        }
    }

    /// <summary>Makes a board without a way out: the balls never come down.</summary>
    static LevelData ClosedBoard(int balls)
    {
        var level = new LevelData { key = "benchmark", width = Columns, height = Rows, visibleHeight = Rows, ballCount = balls };
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
            {
                bool isBlock = row is Lowest or Rows - 1 || row > Lowest && (row + column) % 2 == 0;
                level.tiles.Add(isBlock ? new(TileType.NORMAL, Life, 0, 0) : new(TileType.NONE, 0, 0, 0));
            }
        return level;
    }
}
