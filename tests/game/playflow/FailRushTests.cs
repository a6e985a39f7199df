/*
 * Checks how FailRush counts losses at a level and when it grants the fail item. Both tests start
 * a GameFlow, then drive the static FailRush directly, without playing a level. Init names the
 * level and mode, IncreaseFailCount adds a loss, and the counts survive a repeated Init of the
 * same level.
 */
namespace Zephra.Game.Tests;

public sealed class FailRushTests
{
    /// <summary>Levels count from 0. In the last text, each character is a start of the level, and a star is one with a gift.</summary>
    [Theory]
    [InlineData(70, 70, 8, "----*---*")]
    [InlineData(70, 60, 5, "------")]
    [InlineData(60, 70, 5, "------")]
    public void Help_comes_after_every_fourth_loss_of_a_late_level(int cleared, int level, int losses, string starts)
    {
        _ = new GameFlow(cleared);
        // Moves to level 0, so that the first Init in the loop is a change of level and starts
        // from zero.
        FailRush.Init(0, GAME_MODE.NORMAL);
        string seen = "";
        // The item is read before the loss is added: 8 losses make 9 starts, with stars at 4 and
        // 8, and leave a count of 9.
        for (int i = 0; i <= losses; i++)
        {
            FailRush.Init(level, GAME_MODE.NORMAL);
            seen += FailRush.CanUseFailItem() ? '*' : '-';
            FailRush.IncreaseFailCount();
        }
        Assert.Equal(starts, seen);
        Assert.Equal(losses + 1, FailRush.ContinueFailCount);
        FailRush.Init(level + 1, GAME_MODE.NORMAL);
        Assert.Equal((0, 0), (FailRush.FailCount, FailRush.ContinueFailCount));
    }

    [Fact]
    public void Losses_stay_with_their_mode()
    {
        _ = new GameFlow();
        FailRush.Init(1, GAME_MODE.NORMAL);
        FailRush.IncreaseFailCount();
        LevelInProgress.Begin(GAME_MODE.EASTER);
        Assert.Equal(0, FailRush.ContinueFailCount);
        LevelInProgress.Begin(GAME_MODE.NORMAL);
        Assert.Equal(1, FailRush.ContinueFailCount);
        // Unlike Begin, an Init for another mode drops the normal count, even at the same level
        // number.
        FailRush.Init(1, GAME_MODE.GOLDENCUP);
        LevelInProgress.Begin(GAME_MODE.NORMAL);
        Assert.Equal(0, FailRush.ContinueFailCount);
    }
}
