/*
 * Checks how the safe-area components move the anchors or edges of an object inside a 1000 x 1000
 * window. The input is the size of the static View, so Dispose sets it to 640 x 1136 for whatever
 * runs next.
 */
namespace Zephra.Game.Tests;

public sealed class SafeAreaTests : IDisposable
{
    readonly Stage stage = new();
    readonly SceneObject o = new("thing") { Anchors = Anchors.Fill };

    public SafeAreaTests() => new SceneObject("window", 1000, 1000) { o }.SetParent(null);

    public void Dispose() => View.Resize(640, 1136);

    /// <summary>The safe area is measured from the top, anchors from the bottom.</summary>
    [Theory]
    [InlineData(1080, 2400, 100, 2320, 0, 1 / 30f, 1, 23 / 24f)]
    [InlineData(1200, 1200, 0, 1200, 0.125f, 0, 0.875f, 1)]
    public void A_thing_fits_into_what_is_surely_seen(int width, int height, float top, float bottom,
        float left, float low, float right, float high)
    {
        o.Add(new ExtensibleSafeArea());
        o.Add(new PortraitSafeArea());
        stage.Frames();
        // Top becomes 1 - 100 / 2400 = 23/24 and bottom (2400 - 2320) / 2400 = 1/30. The square
        // screen is narrowed to 900 of 1200, which takes 0.125 off both sides.
        View.Resize(width, height, new(0, top, width, bottom));
        stage.Frames();
        float[] seen = [o.Anchors.Left, o.Anchors.Bottom, o.Anchors.Right, o.Anchors.Top];
        Assert.All(seen.Zip([left, low, right, high]), pair => Assert.Equal(pair.Second, pair.First, 0.0001f));
    }

    [Fact]
    public void Its_edges_come_in_by_a_part()
    {
        View.Resize(1080, 2400, new(0, 150, 1080, 2300));
        o.Pivot = new(0.5f, 0.2f);
        o.Add(new MinMaxSafeArea());
        Assert.Equal((900, 40), (o.Height, o.Y + o.Corner.Y + 500));
    }
}
