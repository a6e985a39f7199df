using System.Diagnostics;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>What the frames cost, without drawing pixels, in which the shop opens, scrolls from end to end, and sells something.</summary>
static class ShopBenchmark
{
    const double FrameSeconds = 1 / 60.0;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        Measure(TextWriter.Null); // lets the runtime optimise the code
        Measure(output);
    }

    static void Measure(TextWriter output)
    {
        var stage = new Stage();
        Startup.Register();
        Gallery.Find("lobby")!.Show(stage);
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        stage.Tap("btnPlay");
        stage.Seconds(1);
        Renderer.Draw(canvas); // the background is painted only once

        StorePopup.Open().Forget();
        Write("shop-open", Frames(60));
        var list = World.All<ScrollView>().Last();
        Write("shop-scroll", Frames(300, i => list.Rate = new(0, 1 - i / 300f)));
        list.Rate = new(0, 1);
        stage.Seconds(0.5);
        stage.Tap("legendarybundle");
        Write("shop-buy", Frames(180));

        double[] Frames(int count, Action<int>? act = null)
        {
            var times = new double[count];
            for (int i = 0; i < count; i++)
            {
                long start = Stopwatch.GetTimestamp();
                act?.Invoke(i);
                Loop.Frame(FrameSeconds);
                Renderer.Draw(canvas);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            Array.Sort(times);
            return times;
        }

        void Write(string name, double[] times)
        {
            output.WriteLine($"{name}-frame {times[times.Length / 2]:0.000} ms");
            output.WriteLine($"{name}-worst-frame {times[^1]:0.000} ms");
        }
    }
}
