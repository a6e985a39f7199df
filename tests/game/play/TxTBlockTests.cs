/*
 * Checks the text block, a large block of which only one bright cell can be hurt. The bright cell
 * is read as an offset from the block's own cell, and it moves on with each step of the board. The
 * tests either step the board with MoveBlocks, shoot up the middle column, or put the ball next to
 * the turned block by hand.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class TxTBlockTests
{
    /// <summary>
    /// Offset of the bright cell from the block's own cell: (0, 0) is the lower left one and (1, 1)
    /// the upper right one.
    /// </summary>
    static (int Right, int Up) BrightBrick(TestBoard board)
    {
        var block = board.Get<TxTBlock>();
        return (block.HitX - block.X, block.HitY - block.Height);
    }

    [Theory]
    [InlineData("txt 9", 12)]
    // The bright cell also moves on if another block holds up the text block.
    [InlineData("txt 9, - / -, infinityfixed 0", 12)]
    public void The_bright_brick_goes_round(string rows, int visibleHeight)
    {
        var board = new TestBoard(rows, visibleHeight: visibleHeight);
        // Four steps make a full round: up, right, down and left again. The place is read before
        // each step, so the first one is where a new block starts.
        foreach (var place in new[] { (0, 0), (0, 1), (1, 1), (1, 0), (0, 0) })
        {
            Assert.Equal(place, BrightBrick(board));
            board.Game.MoveBlocks();
        }
    }

    [Fact]
    public void The_bright_brick_stays_while_the_block_comes_into_view()
    {
        // The text block starts in row 5, above the visible rows 0 to 4. The first step brings it
        // to row 4 with its light unchanged, and the second to row 3, where the light moves on.
        var board = new TestBoard("txt 9 / - / normal 9", visibleHeight: 5);
        board.Game.MoveBlocks();
        Assert.Equal((0, 0), BrightBrick(board));
        board.Game.MoveBlocks();
        Assert.Equal((0, 1), BrightBrick(board));
    }

    /// <summary>
    /// The ball flies up column 1. A block at column 1 has its bright cell there and is hurt. One
    /// at column 0 shows the ball its dark cell in column 1.
    /// </summary>
    [Theory]
    [InlineData("-, txt 9, -", "-, txt 8, -")]
    [InlineData("txt 9, -, -", "txt 9, -, -")]
    public void Only_the_bright_brick_can_be_hurt(string before, string after)
    {
        var board = new TestBoard(before);
        board.Play();
        Assert.Equal(after, board.Rows);
    }

    [Theory]
    [InlineData(10, 1)]
    [InlineData(35, 1)]
    [InlineData(60, 1)]
    [InlineData(35, -1)]
    public void Turned_it_is_hurt_where_the_bright_brick_is_seen(int frames, int side)
    {
        var board = new TestBoard("-, -, -, -, - / -, -, txt 9 0 1, -, -");
        var (block, ball) = (board.Get<TxTBlock>(), board.Game.BallList[0]);
        // Lets the block turn by a different amount in each case before it is hit.
        board.Stage.Frames(frames);
        board.Shoot();
        var bright = block.Picture.Owner.WorldCenter;
        // A step of length 1 from the middle through the bright cell or, with side -1, the
        // opposite way, where the hit must cost nothing.
        var outwards = side * Vector2.Normalize(bright - block.Position);
        ball.Position = block.Position + outwards;
        ball.Move(-outwards);
        board.Stage.Frames(5);
        Assert.Equal(side > 0 ? 8 : 9, block.Life);
    }

    [Fact]
    public void Breaks_as_a_whole_and_comes_back_with_undo()
    {
        var board = new TestBoard("-, normal 9, - / - / - / -, txt 1, -");
        board.Shoot();
        board.Stage.Seconds(0.35);
        // The ball bounces off the text block, so the normal block behind it keeps its 9.
        Assert.Equal("-, normal 9, -", board.Rows);
        Assert.Equal(3, Pool.GetUsingItems("BlockCrash").Count);
        board.Game.UndoVolley();
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        board.Play();
        Assert.Equal("-, normal 9, -", board.Rows);
    }
}
