using System.Diagnostics;
using QarthModule.Lumio;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>How long a player waits for the season pass, and what a frame costs, without drawing pixels, while its track scrolls.</summary>
static class PassBenchmark
{
    const double FrameSeconds = 1 / 60.0;
    const float Speed = 60;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        Measure(TextWriter.Null); // lets the runtime optimise the code
        output.WriteLine($"pass-open {Measure(output):0.0} ms");
    }

    /// <summary>Returns the milliseconds until everything was drawn once.</summary>
    static double Measure(TextWriter output)
    {
        var stage = new Stage();
        Startup.Register();
        Gallery.Find("result-pass")!.Show(stage);
        PopupManager.CloseAllImmediate();
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        Frame(canvas);
        double open = Time(() =>
        {
            PremiumPassManager.OpenPopup().Forget();
            Frame(canvas); // the popup fades in, so nothing is visible in its first frame
            Frame(canvas);
        });
        stage.Seconds(1);

        var track = World.Find<TableView>()!;
        var frames = new double[(int)((track.Content.Height - track.Owner.Height) / Speed)];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames.Length; i++)
        {
            track.Content.Offset = new(0, i * Speed);
            frames[i] = Time(() => Frame(canvas));
        }
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / frames.Length;
        Array.Sort(frames);
        output.WriteLine($"pass-scroll-frame {frames[frames.Length / 2]:0.000} ms");
        output.WriteLine($"pass-scroll-worst-frame {frames[^1]:0.000} ms");
        output.WriteLine($"pass-scroll-allocated {bytes} bytes");
        return open;
    }

    static void Frame(SKCanvas canvas)
    {
        Loop.Frame(FrameSeconds);
        Renderer.Draw(canvas);
    }

    static double Time(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
