namespace Zephra.Game.Tests;

public class RoadTests
{
    [Fact]
    public void ANewPlayerPlaysFromLevelToLevel()
    {
        var flow = new GameFlow();
        flow.Enter(0);
        flow.End(isClear: true);
        flow.Await(nameof(ResultPopup));
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        flow.Tap("btnPlay");
        flow.Await(null);
        Assert.Equal((nameof(PlayPage), 1), (GameFlow.Page, GameFlow.Game.currentLevelIndex));
        Assert.True(Root.Data.pack.levelRecords[0].record.isClear);
        Assert.Equal(1, Root.Data.gameData.record.currentLevelIndex);
    }
}
