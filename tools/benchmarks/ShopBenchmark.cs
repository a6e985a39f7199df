using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Measures how long a frame takes while the shop opens, scrolls from end to end, and sells something. Rasterisation isn't included.
/// </summary>
static class ShopBenchmark
{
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
        stage.Tap("btnPlay");
        stage.Seconds(1);
        FrameCosts.Measure(1); // paints the background, which is done only once

        StorePopup.Open().Forget();
        Write("shop-open", FrameCosts.Measure(60));
        var list = World.All<ScrollView>().Last();
        Write("shop-scroll", FrameCosts.Measure(300, i => list.Rate = new(0, 1 - i / 300f)));
        list.Rate = new(0, 1);
        stage.Seconds(0.5);
        stage.Tap("legendarybundle");
        Write("shop-buy", FrameCosts.Measure(180));

        void Write(string name, FrameCosts costs)
        {
            output.WriteLine($"{name}-frame {costs.Median:0.000} ms");
            output.WriteLine($"{name}-worst-frame {costs.Worst:0.000} ms");
        }
    }
}
