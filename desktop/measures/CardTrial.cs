using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Tells what a frame costs in the lobby and in a level, without a card and with one open. It counts the work of all threads, so that a
/// busy machine changes little; with a driver that draws without a graphics card, that's the time of a frame on a single core.
/// </summary>
sealed class CardTrial : Measure
{
    const int Frames = 100;

    /// <summary>For all that comes with a screen to be done, such as pictures that are made beside the frame.</summary>
    const float Rest = 2.5f;

    protected override async Task Report()
    {
        await Task.Run(static () => Root.Data);
        SampleSession.BePlayer();
        await After.Until(static () => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        await SampleSession.Quiet();
        await Tell("lobby");
        await TellWith("level-card", static () => SampleSession.Tap("btnPlay"));
        await TellWith("settings", static () => SampleSession.Tap("btnSetting"));
        await TellWith("season-pass", static () =>
        {
            PremiumPassManager.OpenPopup().Forget();
            return Task.CompletedTask;
        });
        var level = Root.Data.pack[Root.Data.gameData.record.currentLevelIndex];
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(level, GAME_MODE.NORMAL));
        await After.Until(static () => PageManager.CurrentPage is PlayPage && !PageManager.IsChanging);
        await SampleSession.Quiet();
        await Tell("board");
        await TellWith("pause", static () => SampleSession.Tap("btnPause"));
    }

    static async Task TellWith(string card, Func<Task> open)
    {
        await open();
        await After.Until(static () => PopupManager.CurrentPopup != null && !PopupManager.IsChanging);
        await Tell(card);
        await SampleSession.Quiet();
    }

    static async Task Tell(string screen)
    {
        await After.Seconds(Rest);
        var before = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < Frames; i++) await After.Frame();
        Console.WriteLine($"frame-{screen} {(Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames:0.0} ms");
    }
}
