/*
 * Checks that a missing table yields false and the given default, while an existing one yields
 * true and its own content.
 */
namespace Zephra.Game.Tests;

public sealed class JsonTextAssetLoaderTests
{
    [Fact]
    public void What_cannot_be_read_leaves_the_default()
    {
        Assert.False(new JsonTextAssetLoader<int[]>("no such table.json", [7]).TryLoad(out var missing));
        Assert.Equal([7], missing);
        Assert.True(new JsonTextAssetLoader<object[]>("InterstitialZone.json", []).TryLoad(out var zones));
        Assert.NotEmpty(zones);
    }
}
