namespace Zephra.Game.Tests;

public class FailRushTests
{
    /// <summary>Levels from 0. A star stands for a start with a gift.</summary>
    [Theory]
    [InlineData(70, 70, 8, "----*---*")]
    [InlineData(70, 60, 5, "------")]
    [InlineData(60, 70, 5, "------")]
    public void HelpComesAfterEveryFourthLossOfALateLevel(int cleared, int level, int losses, string starts)
    {
        _ = new GameFlow(cleared);
        FailRush.Init(0);
        string seen = "";
        for (int i = 0; i <= losses; i++)
        {
            FailRush.Init(level);
            seen += FailRush.CanUseFailItem() ? '*' : '-';
            FailRush.IncreaseFailCount();
        }
        Assert.Equal(starts, seen);
        Assert.Equal(losses + 1, FailRush.ContinueFailCount);
        FailRush.Init(level + 1);
        Assert.Equal((0, 0), (FailRush.FailCount, FailRush.ContinueFailCount));
    }

    [Fact]
    public void LossesStayWithTheirMode()
    {
        _ = new GameFlow();
        FailRush.Init(1);
        FailRush.IncreaseFailCount();
        MainPage.gameMode = GAME_MODE.EASTER;
        Assert.Equal(0, FailRush.ContinueFailCount);
        MainPage.gameMode = GAME_MODE.NORMAL;
        Assert.Equal(1, FailRush.ContinueFailCount);
        MainPage.gameMode = GAME_MODE.GOLDENCUP;
        FailRush.Init(1);
        MainPage.gameMode = GAME_MODE.NORMAL;
        Assert.Equal(0, FailRush.ContinueFailCount);
    }
}
