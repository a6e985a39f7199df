/*
 * Checks the board of the level editor: painting, sliding, resizing, and undoing changes. Each
 * test starts from Board, with its key and its large TXT block. An edit of EditorManager answers
 * null when it's done and a reason when it's refused, so Assert.Null means success here. Columns
 * and rows count from 0, with row 0 at the bottom, but the reasons count from 1.
 */
namespace Zephra.Game.Tests;

using static TileType;

public sealed class EditorBoardTests
{
    /// <summary>
    /// A board with four columns and six rows, of which four are visible. It has a key in the lower left corner, and a large block beside
    /// the key.
    /// </summary>
    static EditorManager Board()
    {
        var board = new EditorManager();
        board.MakeBoard(4, 6);
        board.ShowRows(4);
        Assert.Null(board.Paint(0, 0, KEY));
        Assert.Null(board.Paint(1, 0, TXT));
        return board;
    }

    /// <summary>
    /// Large blocks reach right and up from the cell where they're painted. TXT at (1, 0) also
    /// covers (2, 1), so NORMAL is refused there; ALLBOMB at (0, 1) starts in a free cell but
    /// reaches TXT.
    /// </summary>
    [Theory]
    [InlineData(KEY, 0, 1, "more than one key")]
    [InlineData(FIXED, 0, 4, "column 1, row 5: FIXED is out of view and would never come down")]
    [InlineData(TXT, 3, 2, "column 4, row 3: TXT sticks out of the board")]
    [InlineData(ALLBOMB, 0, 1, "column 1, row 2: ALLBOMB overlaps another block")]
    [InlineData(NORMAL, 2, 1, "column 2, row 1: TXT overlaps another block")]
    public void What_does_not_fit_is_refused_and_changes_nothing(TileType type, int x, int row, string reason)
    {
        var board = Board();
        TileType[] before = [.. board.Tiles.Select(tile => tile.Type)];
        // Board has painted already, so the flag is reset to show what the refused edit does.
        board.IsChanged = false;
        Assert.Equal(reason, board.Paint(x, row, type));
        Assert.Equal(before, board.Tiles.Select(tile => tile.Type));
        Assert.False(board.IsChanged);
    }

    [Fact]
    public void A_big_block_takes_its_cells_and_gives_them_back()
    {
        var board = Board();
        // This single block doesn't stop TXT, which is painted below it and takes its cell: (0, 3)
        // is then free itself, but covered. Emptying (0, 2), where TXT starts, gives all its cells
        // back.
        Assert.Null(board.Paint(0, 3, NORMAL));
        Assert.Null(board.Paint(0, 2, TXT));
        Assert.True(board[0, 3].IsFree && board.IsCovered(0, 3));
        Assert.Null(board.ChangeType(0, 2, NONE));
        Assert.Null(board.Paint(0, 3, NORMAL));
    }

    [Fact]
    public void The_key_can_be_moved()
    {
        var board = Board();
        // The old key must go first, as a second one is refused.
        Assert.Null(board.ChangeType(0, 0, NONE));
        Assert.Null(board.Paint(3, 3, KEY));
    }

    [Fact]
    public void Each_press_gives_once_twice_and_three_times_the_life()
    {
        var board = Board();
        board.ChangeLife(2, 20);
        // Painting the same type again steps through the multiples of the row's life, 20, 40 and
        // 60, and then starts over.
        int[] lives = [.. Enumerable.Range(0, 4).Select(_ =>
        {
            board.Paint(0, 2, NORMAL);
            return board[0, 2].Data.life;
        })];
        Assert.Equal([20, 40, 60, 20], lives);

        board.Paint(1, 2, BALLADD2);
        // The row's new life reaches NORMAL, which gets 50, but BALLADD2 keeps its 2.
        board.ChangeLife(2, 50);
        Assert.Equal([50, 2], board.GetRow(2).Take(2).Select(tile => tile.Data.life));
    }

    [Fact]
    public void Another_kind_keeps_slide_and_turn_and_an_empty_cell_forgets_them()
    {
        var board = Board();
        board.Paint(0, 2, NORMAL);
        board.Slide(0, 2, 1);
        board.Turn(0, 2, 1);
        board.Paint(0, 2, CO);
        Assert.Equal((1, 1), (board[0, 2].Data.moveRange, board[0, 2].Data.rotDir));
        board.Paint(0, 2, NONE);
        board.Paint(0, 2, CO);
        Assert.Equal((0, 0), (board[0, 2].Data.moveRange, board[0, 2].Data.rotDir));
    }

    /// <summary>Whatever the board's size, each block stays beside its neighbours.</summary>
    [Fact]
    public void Rows_and_columns_come_and_go()
    {
        var board = Board();
        board.Paint(3, 5, ROT);
        // The new row at the bottom lifts everything by one: the key to row 1, and ROT from row 5
        // to 6. Removing the empty row 3 brings only ROT back down to 5, and the height from 7
        // back to 6.
        board.AddLine(0);
        board.RemoveLine(3);
        Assert.Equal((KEY, TXT, ROT, 6), (board[0, 1].Type, board[1, 1].Type, board[3, 5].Type, board.Height));
        board.ChangeBoard(6, 8);
        Assert.Equal((KEY, TXT, ROT, 48), (board[0, 1].Type, board[1, 1].Type, board[3, 5].Type, board.Tiles.Count));
        // Tiles lists the cells row by row from the bottom, so the key and TXT in row 1 are third
        // and fourth.
        board.ChangeBoard(2, 3);
        Assert.Equal([NONE, NONE, KEY, TXT, NONE, NONE], board.Tiles.Select(tile => tile.Type));
    }

    [Theory]
    [InlineData(NORMAL, -1, -1)]
    [InlineData(NORMAL, 1, 2)]
    [InlineData(TXT, 1, 1)]
    public void A_block_slides_only_as_far_as_the_board_goes(TileType type, int way, int farthest)
    {
        var board = Board();
        board.Paint(1, 2, type);
        // From column 1 of four, NORMAL can go one step left or two right. TXT is two columns
        // wide, so it has only one step to the right. Steps to the left count as negative.
        for (int i = 0; i < Math.Abs(farthest); i++) Assert.Null(board.Slide(1, 2, way));
        Assert.EndsWith($"{type} slides off the board", board.Slide(1, 2, way));
        Assert.Equal(farthest, board[1, 2].Data.moveRange);
    }

    /// <summary>
    /// A whole stroke of the brush is undone in one step, and so is a change of all blocks' life. After a new change, there's nothing to
    /// redo.
    /// </summary>
    [Fact]
    public void Changes_are_undone_and_redone_one_by_one()
    {
        var board = Board();
        string before = Now();
        board.IsChanged = false;
        // Both calls pass the same object as their stroke, which makes them one step.
        board.Paint(0, 3, NORMAL, stroke: this);
        board.Paint(1, 3, NORMAL, stroke: this);
        string drawn = Now();
        board.ChangeAllLife(20);
        board.AddLine(0, isInView: true);
        board.Turn(0, 4, 1);
        board.ChangeDetails(details => details with { BallCount = 30 });
        string all = Now();
        // Five steps were made, counting the stroke as one. Four undos leave just the stroke, and
        // the fifth leads back to where IsChanged was reset, so the board counts as unchanged
        // again.
        foreach (var _ in (int[])[1, 2, 3, 4]) Assert.Null(board.Undo());
        Assert.Equal(drawn, Now());
        Assert.True(board.IsChanged);
        board.Undo();
        Assert.Equal((before, false), (Now(), board.IsChanged));

        // Redo answers null as long as it has a step to bring back, and then a reason, which ends
        // the loop.
        while (board.Redo() == null) { }
        Assert.Equal(all, Now());
        board.Undo();
        board.ShowRows(2);
        Assert.NotNull(board.Redo());

        // The whole level as text shows any difference in tiles or details at once.
        string Now() => LevelText.Write(board.ToLevel());
    }
}
