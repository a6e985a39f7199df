/*
 * Checks the course of a volley over time: calling balls back, fast forward, pause, and undo at
 * its very end. Most tests use the shared board, whose only blocks lie far above the start, and a
 * flat shot, so that the balls meet nothing for seconds. Pass waits in game time, which also runs
 * while the game is paused, and the Stage's own waits are used where fast forward must not matter.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class VolleyTests
{
    /// <summary>A direction that is so flat that a ball reaches the blocks only after eight seconds.</summary>
    static readonly Vector2 flat = new(1, 0);

    /// <summary>
    /// Nine blocks above ten empty rows lie in row 3 + 10 = 13, the highest of the 14 visible ones.
    /// </summary>
    readonly TestBoard board =
        new(string.Join(',', Enumerable.Repeat("normal 9", 9)) + string.Concat(Enumerable.Repeat("/-", 10)), visibleHeight: 14);

    /// <summary>Waits for this number of seconds of the game's own time. With fast forward, they take less real time.</summary>
    void Pass(double seconds)
    {
        double end = Clock.Game + seconds;
        board.Stage.Until(() => Clock.Game >= end);
    }

    /// <summary>
    /// Sweeps a ball upwards along each wall, as close as its radius allows. A gap between the
    /// outermost block and the wall would let it through.
    /// </summary>
    [Fact]
    public void No_ball_passes_a_full_row_along_the_wall() => Assert.All((float[])[-1, 1], side => Assert.NotNull(
        Physics.Cast(new(side * (Board.Side - Board.BallRadius), 0), new(0, 10), Board.BallRadius, Board.BlockLayer, out _)));

    [Fact]
    public void Balls_that_hit_nothing_for_long_can_be_called_back()
    {
        var button = board.Game.hud.StopBall;
        board.Shoot(flat);
        Pass(2);
        // Starts the wait anew. The advice comes between 4.8 and 5.2 seconds after this, so the
        // first two seconds no longer count. In all, 2 + 4.8 + 0.4 = 7.2 seconds pass, before the
        // ball gets to the blocks.
        board.Game.stopBallHandler.Reset();
        Pass(4.8);
        Assert.False(button.IsAdvised);
        Pass(0.4);
        Assert.True(button.IsAdvised);
        board.Game.StopAllBall();
        Assert.False(button.IsAdvised);
    }

    /// <summary>Only a ball that would fly from wall to wall for ever is turned aside. A low shot stays as low as it was aimed.</summary>
    [Theory]
    [InlineData(1, -0.004f, true)]
    [InlineData(1, 0.0875f, false)]
    public void A_ball_that_would_never_come_down_is_turned_aside(float right, float up, bool isTurned)
    {
        // Without colliders, only walls and the rule under test can change the ball's way.
        foreach (var block in board.Game.Blocks) block?.SetCollider(false);
        board.Shoot();
        // The ball has to be launched before it can be placed and sent off by hand.
        Pass(0.1);
        var ball = board.Game.BallList[0];
        ball.Position = new(0, -2);
        ball.Move(Vector2.Normalize(new(right, up)));
        // A bounce only changes signs, which Abs drops, so a difference means that the slope
        // itself has changed.
        var way = Vector2.Abs(ball.Velocity);
        Pass(5);
        Assert.Equal(isTurned, Vector2.Distance(way, Vector2.Abs(ball.Velocity)) > 0.5f);
    }

    [Fact]
    public void Calling_back_what_has_not_left_changes_nothing()
    {
        // With no ball in flight, the call must not end a turn.
        board.Game.StopAllBall();
        Assert.Equal(GameManager.STATE.CAN_INPUT, board.Game.State);
    }

    [Fact]
    public void When_nothing_is_left_to_break_a_tap_ends_the_volley()
    {
        board.Shoot(flat);
        Pass(1);
        // While there are blocks to break, a tap during the volley does nothing.
        board.Stage.Tap(Vector2.Zero);
        Assert.Equal(GameManager.STATE.MOVE_BALL, board.Game.State);
        foreach (var block in board.Game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        Pass(0.1);
        board.Stage.Tap(Vector2.Zero);
        // The flat shot would fly for many seconds more, so an end within two can only come from
        // the tap.
        board.Stage.Until(() => board.Game.State == GameManager.STATE.GAMECLEAR, atMost: 2);
    }

    [Fact]
    public void A_long_volley_is_sped_up_twice_until_it_ends()
    {
        board.Shoot(flat);
        Pass(3.8);
        board.Game.OnPauseGame();
        Pass(1);
        board.Game.OnResumeGame();
        // 3.8 + 1 seconds of game time have passed, but the second in the pause doesn't count.
        // After half a second more the volley has lasted 4.3 seconds and runs twice as fast, and
        // by 10.3 seconds three times.
        Assert.Equal(1, Clock.Scale);
        Pass(0.5);
        Assert.Equal(2, Clock.Scale);
        Pass(6);
        Assert.Equal(3, Clock.Scale);
        board.Game.StopAllBall();
        board.Stage.Seconds(0.5);
        // The speed must not carry over to the next volley.
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void A_pause_holds_the_launch_the_balls_and_all_blocks()
    {
        var board = new TestBoard("normal 9,-,-,-,-,-,infinityfixed 0 2/-/-/-/-/-/-", balls: 20);
        var game = board.Game;
        var sliding = board.Get<InfinityFixedBlock>();
        board.Shoot(flat);
        board.Stage.Seconds(0.3);
        game.OnPauseGame();
        // Lets the pause take hold before anything is measured.
        board.Stage.Frames();
        int launched = game.moveballCount;
        var places = (game.BallList[0].Position, sliding.Position);
        board.Stage.Seconds(2);
        // Shows that the pause came in the middle of the launch: some balls are out, and at least
        // ten still wait.
        Assert.InRange(launched, 2, 10);
        Assert.Equal(launched, game.moveballCount);
        Assert.Equal(places, (game.BallList[0].Position, sliding.Position));
        game.OnResumeGame();
        board.Stage.Seconds(1.5);
        Assert.Equal(20, game.moveballCount);
        Assert.NotEqual(places.Item1, game.BallList[0].Position);
        Assert.NotEqual(places.Item2, sliding.Position);
    }

    [Fact]
    public void Undo_after_the_last_ball_brings_all_back_to_where_they_left()
    {
        var board = new TestBoard("normal 1, normal 9, normal 1", balls: 3);
        var (game, start) = (board.Game, board.Game.EndPoint);
        // Keeps the turn from going on by itself once the last ball is back, so that the undo
        // comes in exactly this moment.
        game.HoldTurn();
        board.Shoot(new(1, 2));
        board.Stage.Until(() => game.IsVolleyBack);
        Assert.NotEqual(start, game.EndPoint);
        game.UndoVolley();
        // Only after the undo, since the turn would otherwise be finished first.
        game.ReleaseTurn();
        board.Stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        Assert.All(game.BallList, ball => Assert.Equal(start, ball.Position));
        // Points and removed blocks from the volley are taken back as well.
        Assert.Equal((0, 0), (game.scoreHandler.CurrentScore, game.scoreHandler.RemoveBlockCount));
    }
}
