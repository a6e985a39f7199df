using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Plays a short game, and prints the longest frame on each screen.</summary>
sealed class SessionTrial : Measure
{
    protected override async Task Report()
    {
        await Task.Run(static () => Root.Data);
        SampleSession.BePlayer();
        await After.EndOfFrame();
        var frames = new FrameTimes("loading");
        await SampleSession.Play(place => frames.Place = place);
        foreach (var (place, worst) in frames.Places) Console.WriteLine($"session-worst-frame-{place} {worst:0} ms");
    }
}
