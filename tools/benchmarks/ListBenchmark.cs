using System.Diagnostics;
using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// How long a player waits for a long list, and what a frame costs while he scrolls. Neither may depend on the length of the list.
/// </summary>
static class ListBenchmark
{
    const double FrameSeconds = 1 / 60.0;
    const int Frames = 600;
    const float Speed = 30;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        MeasureChat(TextWriter.Null, "teamchat-long"); // lets the runtime optimise the code
        foreach (string screen in (string[])["team", "teamchat-long"]) MeasureChat(output, screen);
        MeasureRanking(TextWriter.Null);
        MeasureRanking(output);
    }

    static void MeasureChat(TextWriter output, string screen)
    {
        Show(screen);
        var chat = World.Find("chat")!;
        chat.Active = false;
        Measure(output, screen, chat, -Speed, () => chat.Active = true);
    }

    /// <summary>A leaderboard with a thousand players.</summary>
    static void MeasureRanking(TextWriter output)
    {
        Show("ranking");
        var tab = World.Find<TabMainPageRank>()!;
        Measure(output, "ranking", tab.Owner, Speed, tab.Refresh);
    }

    static void Show(string screen)
    {
        var stage = new Stage();
        Startup.Register();
        Gallery.Find(screen)!.Show(stage);
    }

    static void Measure(TextWriter output, string name, SceneObject place, float speed, Action open)
    {
        using var canvas = new SKNoDrawCanvas((int)View.Window.X, (int)View.Window.Y);
        Frame(canvas); // draws the background before the list is opened
        output.WriteLine($"{name}-open {Time(() =>
        {
            open();
            Frame(canvas);
        }):0.00} ms");
        var table = place.All<TableView>().First();
        var times = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            table.Content.Offset += new System.Numerics.Vector2(0, speed);
            times[i] = Time(() => Frame(canvas));
        }
        Array.Sort(times);
        output.WriteLine($"{name}-scroll-frame {times[Frames / 2]:0.000} ms");
        output.WriteLine($"{name}-scroll-worst-frame {times[^1]:0.000} ms");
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
