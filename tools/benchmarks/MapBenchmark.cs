using System.Diagnostics;
using QarthModule.Lumio;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>What a frame costs, without drawing pixels, while the level map scrolls from its first row to its last one.</summary>
static class MapBenchmark
{
    const double FrameSeconds = 1 / 60.0;
    const float Speed = 60;

    public static void Run(TextWriter output)
    {
        new Stage();
        Startup.Register();
        new SceneObject("scene") { new PageParent(), new LevelPage().Owner }.SetParent(null);
        PageManager.ChangeImmediate(nameof(LevelPage));
        var map = World.Find<TableView>()!;
        Scroll(map); // lets the runtime optimise the code, and fills the cache of numbers
        long before = GC.GetAllocatedBytesForCurrentThread();
        var frames = Scroll(map);
        output.WriteLine($"map-scroll-frame {frames[frames.Length / 2]:0.000} ms");
        output.WriteLine($"map-scroll-worst-frame {frames[^1]:0.000} ms");
        output.WriteLine($"map-scroll-allocated {(GC.GetAllocatedBytesForCurrentThread() - before) / frames.Length} bytes");
    }

    /// <summary>Returns the milliseconds of each frame, the shortest first.</summary>
    static double[] Scroll(TableView map)
    {
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        var frames = new double[(int)(map.Content.Height / Speed)];
        for (int i = 0; i < frames.Length; i++)
        {
            map.Content.Offset = new(0, i * Speed);
            long start = Stopwatch.GetTimestamp();
            Loop.Frame(FrameSeconds);
            Renderer.Draw(canvas);
            frames[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(frames);
        return frames;
    }
}
