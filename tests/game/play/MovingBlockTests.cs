/*
 * Watches blocks that slide or turn, and checks who owns a cell while two blocks share it, which
 * colliders are on, and how the motion looks. The sliding tests wait until the slider's column
 * equals that of the covered block, because only then do both compete for the cell. Moving the
 * rows down, as happens after a volley, has to sort the cells out again.
 */
namespace Zephra.Game.Tests;

public sealed class MovingBlockTests
{
    [Fact]
    public void Sliding_over_others_leaves_them_in_their_cells()
    {
        var board = new TestBoard("normal 9 2, infinityfixed 0, infinityfixed 0");
        var (slider, covered) = (board.Game.Blocks.OfType<BoxBlock>().First(), board.Get<InfinityFixedBlock>());
        board.Stage.Until(() => slider.X == covered.X);
        // While covered, the steel mustn't be hit, so its collider is off and the slider is on
        // top. After the rows move, both are reversed.
        Assert.False(covered.Collider.Enabled);
        Assert.Same(slider, board.Game.GetSlot(covered.X, covered.Height)!.Top);
        board.Game.MoveBlocks();
        Assert.True(covered.Collider.Enabled);
        Assert.Same(covered, board.Game.GetSlot(covered.X, covered.Height)!.Top);
    }

    /// <summary>The broken block stays in its place until the volley ends, but nothing hits it any more.</summary>
    [Fact]
    public void A_broken_slider_shields_nothing()
    {
        var board = new TestBoard("normal 1 2, normal 9, normal 9");
        var (slider, covered) = (board.Game.RemoveBlocks[0], board.Game.RemoveBlocks[1]);
        board.Stage.Until(() => slider.X == covered.X);
        // One hit breaks the slider, which has 1 life, while it covers its neighbour. The laser
        // along the row must then reach the covered block: 9 - 1 = 8.
        slider.HitBlock(BallType.NORMAL);
        board.Game.RemoveBlocks[2].Crosslaser();
        Assert.Equal(8, covered.Life);
    }

    [Fact]
    public void Sliding_over_a_part_of_a_large_block_leaves_it_solid()
    {
        // The large block reaches beyond the covered cell, so switching its collider off would let
        // balls through the rest of it.
        var board = new TestBoard("-, -, - / normal 9 1, txt 9, -");
        board.Stage.Until(() => board.Game.RemoveBlocks[0].X == 1);
        Assert.True(board.Get<TxTBlock>().Collider.Enabled);
    }

    /// <summary>The token is gone before another block comes down into its cell.</summary>
    [Fact]
    public void What_comes_where_a_token_has_slid_is_solid()
    {
        var board = new TestBoard("normal 99, normal 99 / ballcopy 1 1, -", balls: 20);
        // The volley collects the token and then brings the rows down. A collider left off by the
        // token's slide would show in the blocks that follow.
        board.Play();
        Assert.DoesNotContain("ballcopy", board.Rows);
        Assert.All(board.Game.RemoveBlocks, block => Assert.True(block.Collider.Enabled));
    }

    [Theory]
    [InlineData("rot 9 0 1", -75)]
    [InlineData("rot 9 0 -1", 75)]
    [InlineData("rot 9 0 0", 0)]
    public void Turning_keeps_the_number_upright(string tile, float degrees)
    {
        var board = new TestBoard(tile);
        var block = board.Game.RemoveBlocks[0];
        float before = block.Owner.Rotation;
        board.Stage.Seconds(0.5);
        // The wheel turns 150 degrees a second, so 75 in half a second. The tolerance of 4 leaves
        // room for a frame or a physics step more or less.
        Assert.Equal(degrees, block.Owner.Rotation - before, 4f);
        Assert.Equal(0, block.TextLife!.Owner.WorldRotation, 0.01f);
    }

    /// <summary>The blocks move evenly though frames and physics steps don't have the same length.</summary>
    [Fact]
    public void Is_seen_to_move_evenly()
    {
        var board = new TestBoard("normal 9 3, -, -, -, rot 9 0 1");
        board.Stage.Seconds(0.5);
        var (slider, wheel) = (board.Game.RemoveBlocks[0].Owner, board.Game.RemoveBlocks[1].Owner);
        for (int frame = 0; frame < 12; frame++)
        {
            // What is seen is the physical place plus a drawn offset. Physics runs 50 steps a
            // second, so the angle alone would jump by 0 or 3 degrees in a frame, while the sum
            // moves by an even 2.5.
            var (x, angle) = (slider.X + slider.DrawnAside.X, wheel.Rotation + wheel.DrawnTurned);
            board.Stage.Frames();
            Assert.Equal(0.0148, slider.X + slider.DrawnAside.X - x, 0.0005);
            Assert.Equal(-2.5, wheel.Rotation + wheel.DrawnTurned - angle, 0.01);
        }
    }
}
