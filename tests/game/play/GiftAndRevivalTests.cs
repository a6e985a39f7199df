/*
 * Plays short levels on a simulated board to check the gifts at the start, the paid revival after
 * a loss, and restarting in the middle of a pause. A test changes the game directly, lets
 * simulated time pass through the board's stage until the state is CAN_INPUT again, and then
 * compares rows, balls and lives. Tests on the gifts release the game and begin the same level
 * anew, because gifts are handed to Init. Tests that need another layout make a board of their
 * own.
 */
namespace Zephra.Game.Tests;

/// <summary>The gifts at the start of a level, and playing on after a loss.</summary>
public sealed class GiftAndRevivalTests
{
    readonly TestBoard board = new("-, normal 1, - / normal 9, balladd 1, normal 9", balls: 3);

    GameManager Game => board.Game;

    [Theory]
    [InlineData(1, 120)]
    [InlineData(2, 200)]
    [InlineData(3, 300)]
    [InlineData(4, 300)]
    public void Going_on_costs_more_each_time(int revival, int cost)
    {
        // The counter is set directly, so no level has to be lost first. The price rises from 120
        // to 200 to 300 and then stays there.
        Game.Play.revivalCount = revival;
        Assert.Equal(cost, Game.GetRevivalCost());
    }

    [Theory]
    [InlineData(false, "normal 10, normal 3", BallType.NORMAL)]
    [InlineData(true, "normal 7, normal 2", BallType.BOOSTER)]
    public void Going_on_moves_all_rows_up_and_may_help_more(bool isHelped, string rows, BallType balls)
    {
        var board = new TestBoard("normal 10, normal 3");
        int row = board.Game.RemoveBlocks[0].Height;
        // The rows rise by the first argument, here 3. With both flags set, 10 lives become 7, 3
        // become 2, and the balls turn into boosters; without them lives and balls stay as they
        // are.
        board.Game.Revival(3, isHelped, isHelped);
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal((row + 3, rows, balls), (board.Game.RemoveBlocks[0].Height, board.Rows, board.Game.BallList[0].Type));
    }

    [Fact]
    public void Steel_that_a_revival_pushes_to_the_top_becomes_breakable()
    {
        var board = new TestBoard("infinityfixed 0, normal 1", visibleHeight: 5);
        board.Game.Revival(1, false, false);
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        // Steel has no life of its own in the layout, but after rising one row it reads as a
        // normal block with 1 life.
        Assert.Equal("normal 1, normal 1", board.Rows);
    }

    [Fact]
    public void Steel_that_slides_over_a_brick_at_the_top_leaves_it_its_cell()
    {
        var board = new TestBoard("infinityfixed 0 1, normal 9", visibleHeight: 5);
        var (steel, brick) = (board.Get<InfinityFixedBlock>(), board.Game.RemoveBlocks[0]);
        // The revival must come while the steel covers the brick, since that is when two blocks
        // compete for one cell.
        board.Stage.Until(() => steel.X == brick.X);
        board.Game.Revival(1, false, false);
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Same(brick, board.Game.GetSlot(brick.X, brick.Height)!.Block);
    }

    [Fact]
    public void A_rocket_without_a_target_is_skipped()
    {
        var board = new TestBoard("fixed 9", visibleHeight: 5);
        board.Game.GetVideoItem("rocket");
        // Reaching CAN_INPUT shows that the game doesn't go on waiting for a rocket that can't
        // fly.
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal("fixed 9", board.Rows);
    }

    [Fact]
    public void A_level_that_is_begun_anew_in_a_pause_can_be_played()
    {
        board.Shoot();
        // The pause comes while balls are in flight, and the level is released without resuming.
        // Had the pause outlived Init, the second shot would leave no ball moving.
        Game.OnPauseGame();
        Game.Release();
        Game.Init(Game.currentLevelData!);
        board.Stage.Seconds(1.5);
        board.Shoot();
        board.Stage.Seconds(0.2);
        Assert.True(Game.moveballCount > 0);
    }

    /// <summary>A block that is hit after the thunder mustn't look weaker than its neighbours.</summary>
    [Fact]
    public void Colours_follow_a_thunder_at_the_start()
    {
        Game.Release();
        Game.Init(Game.currentLevelData!, new(HasBalls: false, HasRocket: false, HasThunder: true));
        board.Stage.Seconds(0.6);
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        var struck = Game.RemoveBlocks[0];
        struck.HitBlock(BallType.NORMAL);
        // The thunder leaves 7 of 9 lives and the hit takes one more. The background must follow
        // to 6 as well.
        Assert.Equal((6, 6), (struck.Life, struck.BgIndex));
    }

    [Fact]
    public void All_gifts_come_before_the_first_shot()
    {
        Game.Release();
        Game.Init(Game.currentLevelData!, new(HasBalls: true, HasRocket: true, HasThunder: true));
        board.Stage.Seconds(0.6);
        Game.GetVideoItem("laser");
        board.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        // Three balls of the level, five from the gift and five lasers from the video make 13.
        Assert.Equal((3 + 5 + 5, 1), (Game.BallList.Count, Game.Blocks.OfType<RandomBombBlock>().Count()));
        Assert.Contains("normal 7", board.Rows);
        // Two more seconds show that no gift is still waiting to interrupt the player.
        board.Stage.Seconds(2);
        Assert.Equal(GameManager.STATE.CAN_INPUT, Game.State);
    }
}
