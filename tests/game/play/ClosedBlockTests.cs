namespace Zephra.Game.Tests;

/// <summary>Blocks that can't be damaged at times.</summary>
public sealed class ClosedBlockTests
{
    [Theory]
    [InlineData("go 9", "gc 9x", "go 9", "gc 9x")]
    [InlineData("gc 9", "go 9", "gc 9x", "go 9")]
    [InlineData("lockdrop1 9", "lockdrop1 9", "lockdrop1 9")]
    [InlineData("lockdrop3 9", "lockdrop3 9x", "lockdrop3 9x", "lockdrop3 9")]
    [InlineData("lock 9", "lock 9x", "lock 9x")]
    // The block also changes if another one holds it up.
    [InlineData("lockdrop2 9 / infinityfixed 0", "lockdrop2 9x / infinityfixed 0x", "lockdrop2 9 / infinityfixed 0x")]
    // A block that is out of view doesn't change before it comes into view.
    [InlineData("gc 9 / - / - / - / - / lock 9", "gc 9x / - / - / - / - / lock 9x", "gc 9x / - / - / - / - / lock 9x",
        "go 9 / - / - / - / - / lock 9x")]
    [InlineData("lockdrop1 9 / - / - / - / - / lock 9", "lockdrop1 9x / - / - / - / - / lock 9x", "lockdrop1 9x / - / - / - / - / lock 9x",
        "lockdrop1 9 / - / - / - / - / lock 9x")]
    public void Changes_whenever_the_rows_come_down(string block, params string[] turns)
    {
        var board = new TestBoard(block, visibleHeight: 7);
        foreach (string after in turns)
        {
            board.Game.MoveBlocks();
            Assert.Equal(after, board.Rows);
        }
    }

    [Theory]
    // If only closed ghosts are left, the rows come down once more to open them.
    [InlineData("-, go 9, -", "-, go 8, -")]
    [InlineData("-, lock 9, -", "-, lock 9x, -")]
    [InlineData("-, lockdrop2 9, -", "-, lockdrop2 9x, -")]
    // Balls fly through a closed ghost, and hit the block above it half as often as the one below.
    [InlineData("-, normal 9, - / - / -, gc 9, -", "-, normal 8, - / -, -, - / -, go 9, -")]
    public void Takes_hits_only_when_open(string before, string after)
    {
        var board = new TestBoard(before);
        board.Play();
        Assert.Equal(after, board.Rows);
    }

    /// <summary>On a steel block in the top row, the ghost neither comes down nor opens.</summary>
    [Fact]
    public void A_ghost_that_is_held_up_does_not_hold_up_the_game()
    {
        var board = new TestBoard("gc 9 / infinityfixed 0", visibleHeight: 5);
        board.Play();
        Assert.Equal((GameManager.STATE.CAN_INPUT, "gc 9x / infinityfixed 0x"), (board.Game.State, board.Rows));
    }

    [Fact]
    public void Thunder_spares_what_is_closed()
    {
        var board = new TestBoard("go 10, gc 10, lock 10, lockdrop1 10, txt 10");
        board.Game.DecreaseLife(0.3f);
        Assert.Equal("go 7, gc 10x, lock 10x, lockdrop1 10x, txt 7", board.Rows);
    }

    [Fact]
    public void A_ghost_that_was_driven_out_never_comes_back()
    {
        var board = new TestBoard("gc 9");
        board.Get<GhostBlock>().SetReadyBooster();
        board.Play();
        board.Play();
        Assert.Equal("go 7", board.Rows);
        board.Game.Release();
        board.Stage.Frames();

        // The next level's ghost reuses the same object.
        board.Game.Init(board.Game.currentLevelData!);
        board.Stage.Seconds(1.5);
        Assert.Equal("gc 9x", board.Rows);
        Assert.Equal(255, board.Get<GhostBlock>().Cover!.Get<Picture>() is { IsOn: true } ghost ? ghost.Color.Alpha : 0);
    }

    [Fact]
    public void Locks_open_and_close()
    {
        var board = new TestBoard("lock 9");
        board.Get<LockBlock>().UnLock();
        board.Play();
        Assert.Equal("lock 8", board.Rows);
        board.Get<LockBlock>().Lock();
        board.Play();
        Assert.Equal("lock 8x", board.Rows);
    }

    [Fact]
    public void What_was_unwrapped_stays_so_after_a_revival()
    {
        var board = new TestBoard("lockdrop1 9", visibleHeight: 5);
        board.Game.MoveBlocks();
        board.Game.MoveLineUp(3);
        board.Stage.Seconds(0.5);
        var block = board.Get<LockDropBlock>();
        Assert.True(block.IsHide);
        for (int i = 0; i < 3; i++) board.Game.MoveBlocks();
        Assert.True(block is { IsOpen: true, IsHide: false });
        Assert.DoesNotContain(block.Cover!.All<Picture>(), picture => picture.IsOn);
    }
}
