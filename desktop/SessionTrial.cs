/*
 * Drives a sample session, prints a line for each measured place, then quits the game even if a
 * step throws.
 */
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Plays a short session, tells the longest frame at each place, and ends it.</summary>
static class SessionTrial
{
    static readonly TimeSpan patience = TimeSpan.FromMinutes(5);

    public static async void Report()
    {
        // Fires once: a trial that still hangs after five minutes ends the process with exit code
        // 1.
        using var end = new System.Threading.Timer(static _ => Environment.Exit(1), null, patience, Timeout.InfiniteTimeSpan);
        try
        {
            await Task.Run(static () => Root.Data);
            SampleSession.BePlayer();
            await After.EndOfFrame();
            var frames = new FrameTimes("loading");
            await SampleSession.Play(place => frames.Place = place);
            foreach (var (place, worst) in frames.Places) Console.WriteLine($"session-worst-frame-{place} {worst:0} ms");
        }
        catch (Exception e)
        {
            // Callers can't await an async void method, so its exceptions must be caught here.
            Log.Error("The trial can't go on", e);
        }
        App.Quit();
    }
}
