using System.Diagnostics;
using Zephra.Engine;

namespace Zephra.Desktop;

/// Tells how long the start took, seen from outside, and ends the game.
static class StartTimes
{
    public static async void Report()
    {
        await After.EndOfFrame();
        Tell("start-to-first-frame");
        await After.RealSeconds(2);
        Console.WriteLine($"memory {Environment.WorkingSet / 1e6:0} MB");
        App.Quit();
    }

    static void Tell(string name)
    {
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"{name} {(DateTime.Now - process.StartTime).TotalMilliseconds:0} ms");
    }
}
