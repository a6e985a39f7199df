/*
 * Checks what tokens do to balls and to other blocks, and when they leave the board. Each test
 * writes a board as text, lets a TestBoard shoot, and compares Rows, the balls or their
 * velocities. Most shots go straight up the middle column, so the token stands there, and a token
 * with enough life works once on the way up and once on the way back. Tests that look at balls in
 * flight wait on the Stage for a condition instead of the end of the turn. Row 3 is the lowest row
 * of a new board.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

/// <summary>Tokens, through which balls fly. The only ball crosses the middle column twice: on its way up, and on its way back.</summary>
public sealed class TokenTests
{
    /// <summary>
    /// A rowhit with 5 lives strikes twice, 9 - 2 = 7, while one with a single life strikes once
    /// and leaves 8. Above the columnhit with 5 lives, the block also takes the hit of the ball
    /// itself: 9 - 2 - 1 = 6. The token is gone after the volley in both cases, even with life
    /// left.
    /// </summary>
    [Theory]
    [InlineData("normal 9, rowhit 5, normal 9", "normal 7, -, normal 7")]
    [InlineData("normal 9, rowhit 1, normal 9", "normal 8, -, normal 8")]
    [InlineData("-, normal 9, - / - / -, columnhit 5, - / normal 9", "-, normal 6, - / -, -, - / -, -, - / normal 9, -, -")]
    // A large bomb is hit once, however many of its cells are in the line. A text block is only hit if its bright cell is.
    [InlineData("-, -, -, rowhit 1, allbomb 9, -, -", "allbomb 8")]
    [InlineData("allbomb 9, -, -, rowhit 1, allbomb 9, -, -", "allbomb 8, -, -, -, allbomb 8")]
    [InlineData("- / - / allbomb 9 / - / - / allbomb 9 / -, columnhit 1, -", "allbomb 9, -, - / -, -, - / -, -, - / allbomb 7")]
    [InlineData("txt 9, -, -, rowhit 1, -, -, -", "txt 8")]
    [InlineData("-, -, -, rowhit 1, -, -, - / txt 9", "txt 9")]
    // Tokens don't strike each other.
    [InlineData("balladd 1, rowhit 1, moveup 1 / normal 9", "balladd 1, -, moveup 1 / normal 9, -, -")]
    public void Strikes_the_others_in_its_line(string before, string after)
    {
        var board = new TestBoard(before);
        board.Play();
        // The expected text may be only a part of the board, so some cases leave out the empty
        // cells around a block.
        Assert.Contains(after, board.Rows);
    }

    /// <summary>
    /// The ball crosses the token twice, but the count grows only by the token's gift: with
    /// balladd3, from 1 to 4.
    /// </summary>
    [Theory]
    [InlineData("balladd 1", 2)]
    [InlineData("balladd2 1", 3)]
    [InlineData("balladd3 1", 4)]
    public void Gives_balls_once(string token, int balls)
    {
        var board = new TestBoard($"normal 9, {token}, -");
        board.Play();
        Assert.Equal(balls, board.Game.BallList.Count);
        // The new balls have to gather at the same starting place as the first one.
        Assert.All(board.Game.BallList, ball => Assert.Equal(board.Game.EndPoint.X, ball.Position.X, 0.001));
        Assert.Equal("normal 9, -, -", board.Rows);
    }

    [Fact]
    public void Copies_each_ball_once()
    {
        // The second token comes into view when the first one is gone. By then, the copied balls have flown.
        var board = new TestBoard("-, ballcopy 1 / - / - / normal 9, ballcopy 1, -", balls: 3, visibleHeight: 6);
        for (int volley = 0; volley < 2; volley++)
        {
            board.Shoot();
            // Three balls give three copies, although each ball may cross the token again on its
            // way back.
            board.Stage.Until(() => board.Game.copyBallCount == 3);
            foreach (var ball in World.All<Ball>())
                if (ball.IsCopyBall) Assert.Equal(Board.BallSpeed, ball.Velocity.Length(), 0.001);
            board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
            // The copies last for one volley only: their count is back at 0, and the player still
            // has the three balls.
            Assert.Equal((0, 3), (board.Game.copyBallCount, board.Game.BallList.Count));
        }
        Assert.Equal("normal 9, -, -", board.Rows);
    }

    [Fact]
    public void Throws_about_half_of_the_balls_upwards()
    {
        var board = new TestBoard("normal 9, moveup 1, -", balls: 60);
        board.Shoot();
        int thrown = 0;
        foreach (var ball in board.Game.BallList)
        {
            board.Stage.Until(() => ball.Position.Y > 0);
            // A ball that is shot straight up has no sideways speed, so any above 1 shows that the
            // token has thrown it.
            if (Math.Abs(ball.Velocity.X) > 1) thrown++;
        }
        Assert.InRange(thrown, 20, 40);
    }

    [Fact]
    public void Sends_balls_from_portal_to_portal()
    {
        var board = new TestBoard("portalout 1, -, - / normal 9, portalin 1, -");
        // Cells are ordered from the lowest row up, so the exit in row 4 comes after the entry in
        // row 3.
        var exit = board.Game.Blocks.OfType<PortalBlock>().Last();
        board.Shoot();
        var ball = board.Game.BallList[0];
        // The ball rises at X = 0. It gets to the left only by leaving through the exit in column
        // 0.
        board.Stage.Until(() => ball.Position.X < -0.1f);
        Assert.InRange(Vector2.Distance(ball.Position, exit.Position), 0, 0.4f);
        // The rotation is in degrees and is turned into radians, which gives the direction that
        // the exit faces.
        var up = Vector2.Transform(Vector2.UnitY, Matrix3x2.CreateRotation(exit.Owner.Rotation * MathF.PI / 180));
        // A product of at least 0.95 allows about 18 degrees between flight and exit. The upper
        // limit leaves room for rounding.
        Assert.InRange(Vector2.Dot(ball.Velocity / Board.BallSpeed, up), 0.95f, 1.01f);
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        // The ball may or may not hit the normal block after the exit, so any single digit is
        // accepted. Both portals are gone once used.
        Assert.Matches("^normal ., -, -$", board.Rows);
    }

    /// <summary>
    /// Two portals and one turning normal block are offered to a mission for rotating blocks, and
    /// only the normal one may count.
    /// </summary>
    [Fact]
    public void Is_no_turning_block_for_a_mission()
    {
        var board = new TestBoard("portalout 1, -, - / normal 9 0 1, portalin 1, -");
        MissionPopup.place.Value = "3/0";
        Assert.Equal("rotating", MissionPopup.Info!.category);
        foreach (var block in board.Game.Blocks.OfType<CBlock>()) MissionPopup.UpdateBlockCount(block);
        Assert.Equal(1, MissionPopup.Count);
    }

    [Fact]
    public void Stays_while_the_exit_is_above_the_board()
    {
        // The exit starts in row 5 and comes down to row 4, still above the visible rows 0 to 3.
        // So the ball finds no way through, and both portals are kept.
        var board = new TestBoard("portalout 1, -, - / - / normal 9, portalin 1, -", visibleHeight: 4);
        board.Play();
        Assert.Equal("portalout 1, -, - / -, -, - / normal 9, portalin 1, -", board.Rows);
    }

    [Theory]
    [InlineData("rowhit 1")]
    [InlineData("columnhit 1")]
    [InlineData("moveup 1")]
    [InlineData("balladd 1")]
    [InlineData("ballcopy 1")]
    [InlineData("booster 1")]
    [InlineData("portalin 1")]
    public void Rides_down_unused_and_is_gone_on_the_ground(string token)
    {
        var board = new TestBoard($"normal 9, -, portalout 1 / - / - / {token}, -, -");
        // The token goes from row 3 to row 1 in two steps and is still there. The third step takes
        // it to row 0, where it is removed.
        board.Game.MoveBlocks();
        board.Game.MoveBlocks();
        Assert.Contains(token, board.Rows);
        board.Game.MoveBlocks();
        // An entry that reaches the ground takes its exit along, while with other tokens the exit
        // stays.
        Assert.Equal(token == "portalin 1" ? "normal 9, -, -" : "normal 9, -, portalout 1", board.Rows);
    }

    [Theory]
    [InlineData("normal 9, rowhit 5, normal 2")]
    [InlineData("normal 9, rowhit 1, normal 1")]
    [InlineData("-, normal 2, - / - / -, columnhit 2, -")]
    [InlineData("normal 9, moveup 1, -")]
    [InlineData("normal 9, balladd3 1, -")]
    [InlineData("normal 9, ballcopy 1, -")]
    [InlineData("normal 9, booster 1, -")]
    [InlineData("normal 9, portalin 1, portalout 1")]
    public void Comes_back_with_undo(string rows)
    {
        var board = new TestBoard(rows);
        string before = board.Rows;
        board.Shoot();
        board.Stage.Seconds(0.35);
        board.Game.UndoVolley();
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal(before, board.Rows);
        // Balls that were given or copied before the undo must not stay with the player.
        Assert.Single(board.Game.BallList);

        // The next volley has the same effect as the first one would have had without the undo.
        board.Play();
        var fresh = new TestBoard(rows);
        fresh.Play();
        Assert.Equal(fresh.Rows, board.Rows);
        Assert.Equal(fresh.Game.BallList.Count, board.Game.BallList.Count);
    }

    /// <summary>All blocks that the player has to break are above the token, out of view.</summary>
    [Fact]
    public void On_steel_it_holds_up_the_rows_until_it_is_hit()
    {
        var board = new TestBoard("normal 9 / balladd 1 / infinityfixed 0", visibleHeight: 5);
        // The shot up the only column ends at the steel in row 3, so it can't reach the token in
        // row 4, and the block in row 5 can't come down.
        board.Play();
        Assert.Equal("normal 9 / balladd 1 / infinityfixed 0x", board.Rows);
        board.Play(new(5.69f, 2.235f)); // by way of the wall
        Assert.Equal("normal 9 / infinityfixed 0x", board.Rows);
    }
}
