using Xunit;

namespace Zephra.Game.Tests;

public class MovingBlockTests
{
    [Fact]
    public void SlidingOverOthersLeavesThemInTheirCells()
    {
        var board = new TestBoard("normal 9 2, infinityfixed 0, infinityfixed 0");
        var (slider, covered) = (board.Game.Blocks.OfType<BoxBlock>().First(), board.Get<InfinityFixedBlock>());
        board.Stage.Until(() => slider.X == covered.X);
        Assert.False(covered.Collider.Enabled);
        Assert.Same(slider, board.Game.GetSlot(covered.X, covered.Height)!.Top);
        board.Game.MoveBlocks();
        Assert.True(covered.Collider.Enabled);
        Assert.Same(covered, board.Game.GetSlot(covered.X, covered.Height)!.Top);
    }

    [Theory]
    [InlineData("rot 9 0 1", -75)]
    [InlineData("rot 9 0 -1", 75)]
    [InlineData("rot 9 0 0", 0)]
    public void TurningKeepsTheNumberUpright(string tile, float degrees)
    {
        var board = new TestBoard(tile);
        var block = board.Game.RemoveBlocks[0];
        float before = block.Owner.Rotation;
        board.Stage.Seconds(0.5);
        Assert.Equal(degrees, block.Owner.Rotation - before, 4f);
        Assert.Equal(0, block.TextLife!.Owner.WorldRotation, 0.01f);
    }
}
