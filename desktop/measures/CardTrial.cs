using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Measures the processor time of a frame in the lobby and in a level, first without a popup, then with different popups open. This
/// includes all threads, and hardly depends on how busy the computer is. The work of a graphics card isn't included.
/// </summary>
sealed class CardTrial : Measure
{
    const int Frames = 100;

    /// <summary>
    /// The pause before each measurement. Work that a new screen causes, such as rendering sprites in the background, ends within it.
    /// </summary>
    const float RestSeconds = 2.5f;

    protected override async Task Report()
    {
        await Task.Run(() => Root.Data); // loads the levels without holding up a frame
        SampleSession.BePlayer();
        await After.Until(() => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        await SampleSession.Quiet();
        await MeasureScreen("lobby");
        await MeasureCard("level-card", () => SampleSession.Tap("btnPlay"));
        await MeasureCard("settings", () => SampleSession.Tap("btnSetting"));
        await MeasureCard("season-pass", () =>
        {
            PremiumPassManager.OpenPopup().Forget();
            return Task.CompletedTask;
        });
        var level = Root.Data.pack[Root.Data.gameData.record.currentLevelIndex];
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(level, GAME_MODE.NORMAL));
        await After.Until(() => PageManager.CurrentPage is PlayPage && !PageManager.IsChanging);
        await SampleSession.Quiet();
        await MeasureScreen("board");
        await MeasureCard("pause", () => SampleSession.Tap("btnPause"));
    }

    static async Task MeasureCard(string card, Func<Task> open)
    {
        await open();
        await After.Until(() => PopupManager.CurrentPopup != null && !PopupManager.IsChanging);
        await MeasureScreen(card);
        await SampleSession.Quiet();
    }

    static async Task MeasureScreen(string screen)
    {
        await After.Seconds(RestSeconds);
        var before = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < Frames; i++) await After.Frame();
        Console.WriteLine($"frame-{screen} {(Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames:0.0} ms");
    }
}
