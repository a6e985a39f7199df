using System.Diagnostics;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>What a frame of the lobby costs without drawing pixels, on an ordinary day and when all events are on.</summary>
static class LobbyBenchmark
{
    const double FrameSeconds = 1 / 60.0;
    const int Frames = 600;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        Measure(TextWriter.Null, "lobby-busy"); // lets the runtime optimise the code
        foreach (string screen in (string[])["lobby", "lobby-busy"]) Measure(output, screen);
    }

    static void Measure(TextWriter output, string screen)
    {
        var stage = new Stage();
        Startup.Register();
        Gallery.Find(screen)!.Show(stage);
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        var times = new double[Frames];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Loop.Frame(FrameSeconds);
            Renderer.Draw(canvas);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
        Array.Sort(times);
        output.WriteLine($"{screen}-frame {times[Frames / 2]:0.000} ms");
        output.WriteLine($"{screen}-allocated {bytes} bytes");
    }
}
