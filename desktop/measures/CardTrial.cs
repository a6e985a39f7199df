using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Measures the processor time of a frame in the lobby and in a level, first without a popup, then with different popups open. This
/// includes all threads, and hardly depends on how busy the computer is. If the driver draws without a graphics card, the result is the
/// time that a frame would take on a single core.
/// </summary>
sealed class CardTrial : Measure
{
    const int Frames = 100;

    /// <summary>
    /// The pause before each measurement, in seconds. Work that a new screen causes, such as rendering sprites in the background, ends
    /// within it.
    /// </summary>
    const float Rest = 2.5f;

    protected override async Task Report()
    {
        await Task.Run(static () => Root.Data); // loads the levels without holding up a frame
        SampleSession.BePlayer();
        await After.Until(static () => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        await SampleSession.Quiet();
        await Print("lobby");
        await PrintWith("level-card", static () => SampleSession.Tap("btnPlay"));
        await PrintWith("settings", static () => SampleSession.Tap("btnSetting"));
        await PrintWith("season-pass", static () =>
        {
            PremiumPassManager.OpenPopup().Forget();
            return Task.CompletedTask;
        });
        var level = Root.Data.pack[Root.Data.gameData.record.currentLevelIndex];
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(level, GAME_MODE.NORMAL));
        await After.Until(static () => PageManager.CurrentPage is PlayPage && !PageManager.IsChanging);
        await SampleSession.Quiet();
        await Print("board");
        await PrintWith("pause", static () => SampleSession.Tap("btnPause"));
    }

    static async Task PrintWith(string card, Func<Task> open)
    {
        await open();
        await After.Until(static () => PopupManager.CurrentPopup != null && !PopupManager.IsChanging);
        await Print(card);
        await SampleSession.Quiet();
    }

    static async Task Print(string screen)
    {
        await After.Seconds(Rest);
        var before = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < Frames; i++) await After.Frame();
        Console.WriteLine($"frame-{screen} {(Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames:0.0} ms");
    }
}
