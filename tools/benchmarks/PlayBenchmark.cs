using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// What a frame of play costs, without the work of filling pixels: so many balls fly among a hundred blocks, and the player aims.
public static class PlayBenchmark
{
    const int Frames = 300, Columns = 12, Rows = 16, Lowest = 2;

    /// More than the balls can take in that time.
    const int Life = 999;

    public static void Run(TextWriter output)
    {
        Measure(500); // by now the hot code is compiled for good, and numbers were shown before
        foreach (int balls in (int[])[0, 60, 500])
        {
            var (frame, draw, bytes) = Measure(balls);
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"play-{balls}-balls-frame {frame:0.000} ms"));
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"play-{balls}-balls-draw {draw:0.000} ms"));
            output.WriteLine($"play-{balls}-balls-allocated {bytes} bytes");
        }
    }

    static (double Frame, double Draw, long Bytes) Measure(int balls)
    {
        var stage = new Stage();
        Startup.Register();
        PlayField.Build().SetParent(null);
        var game = GameManager.Instance;
        game.Random = new(1);
        game.Init(ClosedBoard(balls));
        stage.Seconds(2);
        Launch(game, balls);
        var place = Vector2.Transform(new Vector2(1, 1), View.ToWindow);
        Pointer.Press(place);

        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        var (frames, draws) = (new double[Frames], new double[Frames]);
        stage.Frames();
        Renderer.Draw(canvas);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            Pointer.Move(place + new Vector2(i % 200 - 100, 0));
            long start = Stopwatch.GetTimestamp();
            stage.Frames();
            long middle = Stopwatch.GetTimestamp();
            Renderer.Draw(canvas);
            frames[i] = Stopwatch.GetElapsedTime(start, middle).TotalMilliseconds;
            draws[i] = Stopwatch.GetElapsedTime(middle).TotalMilliseconds;
        }
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
        Array.Sort(frames);
        Array.Sort(draws);
        return (frames[Frames / 2], draws[Frames / 2], bytes);
    }

    /// From the empty cells, in all directions.
    static void Launch(GameManager game, int balls)
    {
        var free = game.Blocks.FindAll(block => block is { TT: TileType.NONE, Height: > Lowest });
        for (int i = 0; i < balls; i++)
        {
            game.BallList[i].Owner.WorldPosition = free[i % free.Count]!.Position;
            game.BallList[i].Move((Vector2)Vec.Unit(i * 137.5));
        }
    }

    /// Whatever flies between the blocks never comes down.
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
