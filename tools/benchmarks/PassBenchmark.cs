using System.Diagnostics;
using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures how long the season pass takes to open, and how long a frame takes while its track scrolls. Rasterisation isn't included.
/// </summary>
static class PassBenchmark
{
    /// <summary>The scrolling speed, in canvas units a frame.</summary>
    const float Speed = 60;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        Measure(TextWriter.Null); // lets the runtime optimise the code
        output.WriteLine($"pass-open {Measure(output):0.0} ms");
    }

    /// <summary>Opens the season pass, and scrolls its track. Returns the milliseconds until the popup was visible.</summary>
    static double Measure(TextWriter output)
    {
        var stage = new Stage();
        Startup.Register();
        Gallery.Find("result-pass")!.Show(stage);
        PopupManager.CloseAllImmediate();
        FrameCosts.Measure(1); // paints the background, which is done only once
        long start = Stopwatch.GetTimestamp();
        PremiumPassManager.OpenPopup().Forget();
        FrameCosts.Measure(2); // the popup fades in, so nothing is visible in its first frame
        double open = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        stage.Seconds(1);

        var track = World.Find<TableView>()!;
        int frames = (int)((track.Content.Height - track.Owner.Height) / Speed);
        var costs = FrameCosts.Measure(frames, i => track.Content.Offset = new(0, i * Speed));
        output.WriteLine($"pass-scroll-frame {costs.Median:0.000} ms");
        output.WriteLine($"pass-scroll-worst-frame {costs.Worst:0.000} ms");
        output.WriteLine($"pass-scroll-allocated {costs.Bytes} bytes");
        return open;
    }
}
