using System.Numerics;
using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Desktop;

/// Plays a short session as somebody would who knows the game, tells the longest frame at each place, and ends it.
static class SessionTrial
{
    const int Cleared = 45;

    static readonly TimeSpan patience = TimeSpan.FromMinutes(5);

    public static async void Report()
    {
        using var end = new System.Threading.Timer(static _ => Environment.Exit(1), null, patience, Timeout.InfiniteTimeSpan);
        try
        {
            await Task.Run(static () => Root.Data);
            BePlayer();
            await After.EndOfFrame();
            var frames = new FrameTimes("loading");
            await Play(frames);
            foreach (var (place, worst) in frames.Places) Console.WriteLine($"session-worst-frame-{place} {worst:0} ms");
        }
        catch (Exception e)
        {
            Log.Error("The trial can't go on", e);
        }
        App.Quit();
    }

    /// A player who has come so far that all is open to him, and who knows it.
    static void BePlayer()
    {
        foreach (var level in Root.Data.pack.levelRecords.Take(Cleared))
        {
            (level.record.isClear, level.record.starCount) = (true, 3);
            level.SaveContext();
        }
        Root.Data.gameData.record.currentLevelIndex = Cleared;
        Root.Data.gameData.SaveContext();
        PremiumPassManager.DidShowTutorial = PremiumPassManager.DidShowStartPopup = TeamManager.HasShownTutorial = true;
    }

    static async Task Play(FrameTimes frames)
    {
        await After.Until(static () => PageManager.CurrentPage is MainPage);
        frames.Place = "lobby";
        await After.Until(static () => !PageManager.IsChanging);
        await After.Seconds(2);
        frames.Place = "popup";
        await Quiet();
        await Visit(frames, "ranking", "Rank");
        await Visit(frames, "team", "Team");
        await Visit(frames, "home", "Home");
        frames.Place = "pass";
        PremiumPassManager.OpenPopup().Forget();
        await Quiet();
        await Visit(frames, "card", "btnPlay");
        frames.Place = "level";
        await Tap("btnPlay");
        await After.Until(static () => PageManager.CurrentPage is PlayPage && !PageManager.IsChanging);
        await Quiet();
        var game = GameManager.Instance;
        await After.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        frames.Place = "volley";
        game.ShootBall(game.EndPoint + new Vector2(1, 3));
        await After.Seconds(4);
        game.StopAllBall();
        await After.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        frames.Place = "result";
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(showScoreEffect: true);
        game.CheckGameState(0);
        await After.Until(static () => PopupManager.CurrentPopup != null);
        await After.Seconds(4);
        frames.Place = "back";
        await Quiet();
    }

    static async Task Visit(FrameTimes frames, string place, string button)
    {
        frames.Place = place;
        await Tap(button);
        await After.Seconds(2);
    }

    static async Task Tap(string name)
    {
        var pixel = Vector2.Transform(Stage.Find(name).WorldCenter, View.ToWindow);
        Pointer.Press(pixel);
        await After.Frame();
        Pointer.Release(pixel);
        await After.Frame();
    }

    /// Looks at what comes up and closes it, until nothing comes any more.
    static async Task Quiet()
    {
        for (double still = 0; still < 1.5; await After.Frame())
        {
            still += Clock.FrameDelta;
            if (PopupManager.CurrentPopup == null && !PopupManager.IsChanging) continue;
            await After.Seconds(1);
            PopupManager.CloseImmediate();
            still = 0;
        }
    }
}
