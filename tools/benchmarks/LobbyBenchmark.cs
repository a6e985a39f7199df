using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures how long a frame of the lobby takes, on an ordinary day and when all events are on. Rasterisation isn't included.
/// </summary>
static class LobbyBenchmark
{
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
        var costs = FrameCosts.Measure(Frames);
        output.WriteLine($"{screen}-frame {costs.Median:0.000} ms");
        output.WriteLine($"{screen}-allocated {costs.Bytes} bytes");
    }
}
