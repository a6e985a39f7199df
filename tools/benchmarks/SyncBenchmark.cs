using System.Diagnostics;
using SkiaSharp;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures the longest frame while the services send large answers: when a player who has cleared all levels signs in, goes on with the
/// save at another computer, or opens the leaderboard after a level.
/// </summary>
static class SyncBenchmark
{
    const double FrameSeconds = 1 / 60.0;
    const int ClearedElsewhere = 5;

    /// <summary>
    /// The number of rounds. The best one counts: the code is compiled in the first one, and the computer may have other work.
    /// </summary>
    const int Rounds = 10;

    public static void Run(TextWriter output)
    {
        var folder = Directory.CreateTempSubdirectory("zephra");
        var services = Task.Run(() => Backend.Start(Path.Combine(folder.FullName, "services"), port: 0)).Result;
        App.Browse = SignIn;
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) => Task.FromResult(ResolveDataConflictResult.SelectServer)));
        double sync = double.PositiveInfinity, ranking = double.PositiveInfinity;
        for (int round = 0; round < Rounds; round++)
        {
            Begin(Path.Combine(folder.FullName, $"{round}a"), services, Root.Data.pack.levelRecords.Count);
            ranking = Math.Min(ranking, Measure(OpenRanking()));
            double first = Measure(KaironHelper.SocialLogin(LoginBridge.TYPE.GOOGLE));
            Begin(Path.Combine(folder.FullName, $"{round}b"), services, ClearedElsewhere);
            sync = Math.Min(sync, Math.Max(first, Measure(KaironHelper.SocialLogin(LoginBridge.TYPE.GOOGLE))));
        }
        output.WriteLine($"sync-worst-frame {sync:0.000} ms");
        output.WriteLine($"ranking-worst-frame {ranking:0.000} ms");
        Server.Home = Task.FromResult<Uri?>(null);
        Gallery.UseOwnData();
        Root.Reload();
        services.End();
        folder.Delete(recursive: true);
    }

    /// <summary>Signs in, as the player would in the browser.</summary>
    static void SignIn(string page) => Task.Run(async () =>
    {
        using var browser = new HttpClient();
        await browser.PostAsync(page, new FormUrlEncodedContent([new("person", "marisol")]));
    });

    /// <summary>Opens the lobby with the account of a new installation.</summary>
    static void Begin(string folder, Backend services, int cleared)
    {
        Preferences.Open(Folders.Data = folder);
        Server.Home = Task.FromResult<Uri?>(services.Address);
        var stage = new Stage();
        Root.Data.pack.ClearFirst(cleared);
        Root.Data.gameData.record.currentLevelIndex = cleared;
        Root.Data.gameData.SaveContext();
        Startup.Register();
        Scenes.Load("play");
        ServerTime.Instance.Set(Clock.UtcNow);
        Measure(KaironHelper.InitAsync());
        Measure(MirraneHelper.Sync());
        stage.Seconds(3);
    }

    static async Task OpenRanking()
    {
        await LeaderboardDataHelper.UploadAsync("Ann");
        await World.Find<TabSwiper>()!.GoToTab(CustomTabType.Rank, playAnim: true);
        await After.Until(() => World.All<LeaderboardItem>().Count(row => row.Owner.IsLive) > 1);
    }

    /// <summary>Runs frames until the task and all uploads are over. Returns the time of the longest frame, in milliseconds.</summary>
    static double Measure(Task task)
    {
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        double worst = 0;
        while (!task.IsCompleted || MirraneHelper.IsUploading)
        {
            long start = Stopwatch.GetTimestamp();
            Loop.Frame(FrameSeconds);
            Renderer.Draw(canvas);
            worst = Math.Max(worst, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            Thread.Sleep(1);
        }
        task.GetAwaiter().GetResult();
        return worst;
    }
}
