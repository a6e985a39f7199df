using Xunit;

namespace Zephra.Game.Tests;

public class LevelTests
{
    /// Builds every board and takes it apart again.
    [Fact]
    public void EveryLevelCanBeLoaded()
    {
        var stage = new Stage();
        Startup.Register();
        PlayField.Build().SetParent(null);
        var game = GameManager.Instance;
        for (int i = 0; i < Root.Data.pack.levelRecords.Count; i++)
        {
            game.Init(Root.Data.pack[i]);
            Assert.NotEmpty(game.RemoveBlocks);
            game.Release();
            stage.Frames();
        }
    }
}
