using System.Numerics;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures how long a long list takes to open, and how long a frame takes while it scrolls. Neither may depend on the length of the list.
/// </summary>
static class ListBenchmark
{
    const int Frames = 600;

    /// <summary>The scrolling speed, in canvas units a frame.</summary>
    const float Speed = 30;

    public static void Run(TextWriter output)
    {
        Gallery.UseOwnData();
        MeasureChat(TextWriter.Null, "teamchat-long"); // lets the runtime optimise the code
        foreach (string screen in (string[])["team", "teamchat-long"]) MeasureChat(output, screen);
        MeasureLeaderboard(TextWriter.Null);
        MeasureLeaderboard(output);
    }

    static void MeasureChat(TextWriter output, string screen)
    {
        Show(screen);
        var chat = World.Find("chat")!;
        chat.Active = false;
        Measure(output, screen, chat, -Speed, () => chat.Active = true);
    }

    /// <summary>Measures a leaderboard with more than a thousand players.</summary>
    static void MeasureLeaderboard(TextWriter output)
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
        FrameCosts.Measure(1); // draws the background before the list is opened
        output.WriteLine($"{name}-open {FrameCosts.Measure(1, _ => open()).Worst:0.00} ms");
        var table = place.All<TableView>().First();
        var costs = FrameCosts.Measure(Frames, _ => table.Content.Offset += new Vector2(0, speed));
        output.WriteLine($"{name}-scroll-frame {costs.Median:0.000} ms");
        output.WriteLine($"{name}-scroll-worst-frame {costs.Worst:0.000} ms");
    }
}
