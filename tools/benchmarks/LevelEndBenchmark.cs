using QarthModule.Lumio;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>The longest frame from the last hit to the result, while the level's results are sent to the services.</summary>
static class LevelEndBenchmark
{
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
            foreach (int level in (int[])[Level, Level + 1]) Measure(level); // the first levels only let the runtime optimise the code
            output.WriteLine($"level-end-worst-frame {Measure(Level + 2):0.0} ms");
            AnalyticsHelper.RemoveSender(sender);
        }
        Server.Home = Task.FromResult<Uri?>(null);
        backend.End();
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

        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        FrameCosts.Measure(1); // the first frame of a page doesn't count
        return FrameCosts.Measure(Frames, i =>
        {
            if (i == 0) game.CheckGameState(0);
        }).Worst;
    }
}
