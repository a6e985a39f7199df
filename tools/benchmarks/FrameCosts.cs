using System.Diagnostics;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// The cost of frames without rasterisation: times in milliseconds, and the bytes that each frame allocates. A frame consists of its work,
/// such as hooks and physics, and of its drawing.
/// </summary>
sealed record FrameCosts(double Median, double Worst, double MedianWork, double MedianDraw, long Bytes)
{
    const double FrameSeconds = 1 / 60.0;

    /// <summary>
    /// Runs the given number of frames. The action is called before each frame, with the frame's index, and is measured, too.
    /// </summary>
    public static FrameCosts Measure(int count, Action<int>? act = null)
    {
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        double[] frames = new double[count], work = new double[count], draws = new double[count];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < count; i++)
        {
            long start = Stopwatch.GetTimestamp();
            act?.Invoke(i);
            Loop.Frame(FrameSeconds);
            long drawStart = Stopwatch.GetTimestamp();
            Renderer.Draw(canvas);
            work[i] = Stopwatch.GetElapsedTime(start, drawStart).TotalMilliseconds;
            draws[i] = Stopwatch.GetElapsedTime(drawStart).TotalMilliseconds;
            frames[i] = work[i] + draws[i];
        }
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / count;
        Array.Sort(frames);
        Array.Sort(work);
        Array.Sort(draws);
        return new(frames[count / 2], frames[^1], work[count / 2], draws[count / 2], bytes);
    }
}
