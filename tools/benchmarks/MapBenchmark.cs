using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures how long a frame takes while the level map scrolls from its first row to its last one. Rasterisation isn't included.
/// </summary>
static class MapBenchmark
{
    /// <summary>The scrolling speed, in canvas units a frame.</summary>
    const float Speed = 60;

    public static void Run(TextWriter output)
    {
        _ = new Stage();
        Startup.Register();
        new SceneObject("scene") { new PageParent(), new LevelPage().Owner }.SetParent(null);
        PageManager.ChangeImmediate(nameof(LevelPage));
        var map = World.Find<TableView>()!;
        Scroll(map); // lets the runtime optimise the code, and fills the cache of drawn numbers
        var costs = Scroll(map);
        output.WriteLine($"map-scroll-frame {costs.Median:0.000} ms");
        output.WriteLine($"map-scroll-worst-frame {costs.Worst:0.000} ms");
        output.WriteLine($"map-scroll-allocated {costs.Bytes} bytes");
    }

    static FrameCosts Scroll(TableView map) =>
        FrameCosts.Measure((int)(map.Content.Height / Speed), i => map.Content.Offset = new(0, i * Speed));
}
