/*
 * Checks the solver that plays levels by itself: how its level list is read, whether its result
 * rows match their header, and how a run moves through the list. The runs take place in a
 * GameFlow, where a test starts SolverManager, lets the stage go on and then reads
 * SolverManager.Results.
 */
namespace Zephra.Game.Tests;

public sealed class SolverTests : IDisposable
{
    public void Dispose() => Profile.SetUserLv(Profile.UsualUserLv);

    /// <summary>
    /// Of nine levels, "8-" gives 8 and 9, and "-2" gives 1 and 2. Order and repeats are kept.
    /// Words, numbers outside 1 to 9 and backward ranges give nothing.
    /// </summary>
    [Theory]
    [InlineData("5", "5")]
    [InlineData("3,1-2,3", "3 1 2 3")]
    [InlineData("x,2", "2")]
    [InlineData("8-", "8 9")]
    [InlineData("-2", "1 2")]
    [InlineData("-", "1 2 3 4 5 6 7 8 9")]
    [InlineData("9-3", "")]
    [InlineData("0,10,8-99", "8 9")]
    [InlineData("", "")]
    public void A_level_list_is_read_generously(string text, string levels) =>
        Assert.Equal(levels, string.Join(' ', new SolverSetting("", text).CreateLevels(9)));

    [Fact]
    public void Rows_of_other_games_fit_their_header()
    {
        var result = new Match3SolverResult(12, Match3GameEndReason.TIME_BOMB)
        {
            RepoId = "r", TryNumber = 2, InitialMoveCount = 25, UsedMoveCount = -1, LeftMissions = [("blue", 3), ("red", 0)],
            MoveCoordinates = { (1, 2), (3, 4) }, StarCount = 1,
        };
        // Values that weren't set still take up their cell, as 0 or as an empty text, so that the
        // later columns stay under their headings.
        Assert.Equal(["r", App.Version, "12", "2", "TIME_BOMB", "25", "-1", "0", "blue:3,red:0", "", "1:2,3:4", "0", "0", "1", "0"],
            result.GetValue());
        Assert.Equal(new Match3SolverHeader().GetValue().Length, result.GetValue().Length);
        Assert.Equal(["12", "WIN", "0", "25", "18"], new SolverResult(12, "WIN", 25, 18, 0).GetValue());
    }

    [Fact]
    public void It_plays_the_list_at_one_speed_and_leaves_the_player_as_before()
    {
        var flow = new GameFlow(cleared: 3);
        SolverManager.StartSolver(new("", "1"));
        Assert.False(SolverManager.IsActive); // only developers can start it
        Profile.SetUserLv(Profile.DeveloperBit);

        SolverManager.StartSolver(new("", "2,1", advanceAfterWinning: true, playCount: 3, allowedMoveMultiplier: 10));
        SolverManager.SetTimeScale(4);
        flow.Stage.Until(() => SolverManager.Results.Count == 1, 200);
        flow.Stage.Seconds(1);
        flow.Stage.Until(() => GameFlow.Game.collisionCount > 0);
        // The speed was set during level 2 and must still hold in level 1, whose balls are counted
        // here.
        Assert.Equal((4, 10 * Root.Data.pack[0].ballCount), (Clock.Scale, GameFlow.Game.BallList.Count));
        flow.Stage.Until(() => !SolverManager.IsActive, 200);
        flow.AwaitPage(nameof(MainPage));
        // A win moves on at once despite the playCount of 3, and the list's order of 2 before 1 is
        // kept.
        Assert.Equal([(2, true, 0), (1, true, 0)],
            SolverManager.Results.Cast<CustomSolverResult>().Select(result => (result.LevelIndex, result.IsCleared, result.RetryCount)));
        Assert.Equal((1, "LEVEL-4"), (Clock.Scale, GameFlow.NextLevel));
    }

    [Fact]
    public void A_level_that_plays_itself_pays_nobody()
    {
        var flow = new GameFlow(cleared: 3);
        Profile.SetUserLv(Profile.DeveloperBit);
        // Finds the first level that has a coin tile. Levels count from 1, hence the + 1.
        int paying = Enumerable.Range(0, 120).First(index => Root.Data.pack[index].tiles.Exists(tile => tile.type == TileType.COINADD)) + 1;
        int coins = Wallet.GetItemCount("coin");
        SolverManager.StartSolver(new("", $"{paying}", allowedMoveMultiplier: 10));
        flow.Stage.Until(() => !SolverManager.IsActive, 300);
        Assert.Equal((true, coins), (((CustomSolverResult)SolverManager.Results[0]).IsCleared, Wallet.GetItemCount("coin")));
        Assert.Empty(Root.Data.gameData.record.coinAddBlockIndex);
    }

    [Fact]
    public void Losses_repeat_a_level_and_stop_ends_the_run()
    {
        var flow = new GameFlow(cleared: 3);
        Profile.SetUserLv(Profile.DeveloperBit);
        SolverManager.StartSolver(new("", "1,2", playCount: 2));
        // Reports three losses without playing them out. Level 1 uses up its playCount of 2, and
        // the third loss is the first of level 2, where RetryCount begins at 0 again.
        for (int play = 0; play < 3; play++)
        {
            flow.AwaitPage(nameof(PlayPage));
            World.Find<PlayPage>()!.OnGameResult(false, 0);
            flow.Stage.Frames(2);
        }
        Assert.Equal([(1, 0), (1, 1), (2, 0)],
            SolverManager.Results.Cast<CustomSolverResult>().Select(result => (result.LevelIndex, result.RetryCount)));
        // Level 2 still has a play left, so it is the stop that ends the run. The second
        // afterwards shows that no level starts again.
        SolverManager.StopSolver();
        flow.AwaitPage(nameof(MainPage));
        flow.Stage.Seconds(1);
        Assert.Equal(nameof(MainPage), GameFlow.Page);
    }
}
