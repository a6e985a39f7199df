using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Tells how long the start took, and ends the game.</summary>
static class StartTimes
{
    /// <summary>Starts as for a player who has been here before, with data apart from those of the person who measures.</summary>
    public static void UseOwnData(bool isNew)
    {
        Preferences.Open(Path.Combine(Path.GetTempPath(), "zephra-times"));
        if (isNew) Preferences.DeleteAll();
        if (!Platform.IsTOSAgreed) SampleSession.BeKnown();
    }

    public static void TellFirstFrame() => Tell("start-to-first-frame");

    public static async void Report()
    {
        await After.Until(static () => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        await After.EndOfFrame();
        Tell("start-to-lobby");
        Console.WriteLine($"memory {Environment.WorkingSet / 1e6:0} MB");
        App.Quit();
    }

    static void Tell(string name) => Console.WriteLine($"{name} {Clock.SinceStart * 1000:0} ms");
}
