using System.Diagnostics;
using QarthModule.Lumio;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// How long a player waits for his team's chat, and what a frame costs while he scrolls through it: however long it is, as for a windowful.
static class ChatBenchmark
{
    const double FrameSeconds = 1 / 60.0;
    const int Frames = 600;
    const float Speed = 30;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        Measure(TextWriter.Null, "teamchat-long"); // by now the hot code is compiled for good
        foreach (string screen in (string[])["team", "teamchat-long"]) Measure(output, screen);
    }

    static void Measure(TextWriter output, string screen)
    {
        var stage = new Stage();
        Startup.Register();
        Gallery.Find(screen)!.Show(stage);
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        var chat = World.Find("chat")!;
        chat.Active = false;
        output.WriteLine($"{screen}-open {Time(() =>
        {
            chat.Active = true;
            Frame(canvas);
        }):0.00} ms");
        var table = chat.All<TableView>().First();
        var times = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            table.Content.Offset -= new System.Numerics.Vector2(0, Speed);
            times[i] = Time(() => Frame(canvas));
        }
        Array.Sort(times);
        output.WriteLine($"{screen}-scroll-frame {times[Frames / 2]:0.000} ms");
        output.WriteLine($"{screen}-scroll-worst-frame {times[^1]:0.000} ms");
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
