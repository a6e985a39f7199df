using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Plays a short session, and prints the longest frame of each screen.</summary>
sealed class SessionTrial : Measure
{
    protected override async Task Report()
    {
        await Task.Run(() => Root.Data); // loads the levels without holding up a frame
        SampleSession.BePlayer();
        await After.EndOfFrame();
        var frames = new FrameTimes("loading");
        await SampleSession.Play(frames.Enter);
        foreach (var (screen, worst) in frames.Screens) Console.WriteLine($"session-worst-frame-{screen} {worst:0} ms");
    }
}
