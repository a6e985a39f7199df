using System.Diagnostics;
using QarthModule.Lumio;
using SkiaSharp;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>The longest frame from the last hit to the result, while the level's results are sent to the services.</summary>
static class LevelEndBenchmark
{
    const double FrameSeconds = 1 / 60.0;
    const int Frames = 240, Level = 30;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        Preferences.DeleteAll();
        var backend = Backend.Start(Path.Combine(Folders.Data, "services"), port: 0).Result;
        Server.Home = Task.FromResult<Uri?>(backend.Address);
        using (var sender = new AnalyticsSkeldSender())
        {
            AnalyticsHelper.AddSender(sender);
            foreach (int level in (int[])[Level, Level + 1]) Measure(level); // the first level only lets the runtime optimise the code
            output.WriteLine($"level-end-worst-frame {Measure(Level + 2):0.0} ms");
            AnalyticsHelper.RemoveSender(sender);
        }
        Server.Home = Task.FromResult<Uri?>(null);
        backend.DisposeAsync().AsTask().Wait();
    }

    static double Measure(int level)
    {
        var stage = new Stage();
        Startup.Register();
        new SceneObject("scene") { new PageParent(), new PlayPage().Owner }.SetParent(null);
        PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[level], GAME_MODE.NORMAL));
        stage.Seconds(0.1); // the level's gifts come first
        var game = GameManager.Instance;
        stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);

        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        stage.Frames();
        Renderer.Draw(canvas); // the first picture of a page isn't measured

        double worst = 0;
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            if (i == 0) game.CheckGameState(0);
            Loop.Frame(FrameSeconds);
            Renderer.Draw(canvas);
            worst = Math.Max(worst, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return worst;
    }
}
