/*
 * Prints the time until the first frame and until the lobby stands still, then the process's
 * memory.
 */
using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Measures how long the start takes.</summary>
sealed class StartTimes() : Measure(startsAfresh: false)
{
    public override void Begin(Window window)
    {
        // Subscribed before the base call, which shows the window, so that the first frame isn't
        // missed.
        Window.FrameDone += TellFirstFrame;
        base.Begin(window);
    }

    static void TellFirstFrame()
    {
        // Unsubscribes itself, so that later frames print nothing.
        Window.FrameDone -= TellFirstFrame;
        Print("start-to-first-frame");
    }

    protected override async Task Report()
    {
        await After.Until(() => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        await After.EndOfFrame();
        Print("start-to-lobby");
        Console.WriteLine($"memory {Environment.WorkingSet / 1e6:0} MB");
    }

    static void Print(string name) => Console.WriteLine($"{name} {Clock.SinceStart * 1000:0} ms");
}
