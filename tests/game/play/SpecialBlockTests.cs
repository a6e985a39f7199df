/*
 * Plays turns on small boards written as text and compares what is left with the expected text. It
 * pins down how blocks lose life, come down, open, pay coins and return with undo. A test builds a
 * TestBoard, then either calls Play, which shoots and waits for the end of the turn, or Shoot and
 * a fixed time on the Stage to stop in mid-flight. Others call MoveBlocks, MoveLineUp, HitBlock or
 * DecreaseLife themselves and so need no ball. Results are read from Rows, from single blocks or
 * from the player's record.
 */
namespace Zephra.Game.Tests;

/// <summary>Bolts, shutters, chains, keys and blocks with rubies. The only ball hits the block in the middle once.</summary>
public sealed class SpecialBlockTests
{
    /// <summary>The block's life and row after each turn.</summary>
    [Theory]
    [InlineData("normal 9", "8 in row 2", "7 in row 1")]
    [InlineData("fixed 9", "8 in row 3", "7 in row 3")]
    [InlineData("infinityfixed 9", "9 in row 3", "9 in row 3")]
    [InlineData("chain 9", "9 in row 2", "8 in row 1")]
    [InlineData("co 9", "8 in row 2", "8 in row 1", "7 in row 0")]
    [InlineData("cc 9", "9 in row 2", "8 in row 1", "8 in row 0")]
    [InlineData("fco 9", "8 in row 3", "8 in row 3", "7 in row 3")]
    [InlineData("fcc 9", "9 in row 3", "8 in row 3", "8 in row 3")]
    [InlineData("key 9", "8 in row 2", "7 in row 1")]
    [InlineData("coinadd 9", "8 in row 2", "7 in row 1")]
    public void Is_struck_and_comes_down(string tile, params string[] turns)
    {
        var board = new TestBoard($"normal 99, {tile}, normal 99");
        // Cells are numbered row by row from the bottom. With three columns, column 1 of row 3 has
        // the index 3 * 3 + 1 = 10. The object is kept for all turns, since its row may change
        // with each.
        var block = board.Game.Blocks[10]!;
        foreach (string turn in turns)
        {
            // A turn is one hit and then one step down. So co 9 reads 8, 8, 7: hurt, closed for a
            // turn, hurt again. cc starts closed and reads 9, 8, 8. The first hit on a chain costs
            // no life.
            board.Play();
            Assert.Equal(turn, $"{block.Life} in row {block.Height}");
        }
    }

    /// <summary>
    /// The three answers are independent of each other: a closed cc and an infinityfixed block can
    /// be removed but not broken now, and a ballcopy can be removed although balls pass through it.
    /// </summary>
    [Theory]
    [InlineData("normal 9", "break, remove")]
    [InlineData("co 9", "break, remove")]
    [InlineData("cc 9", "remove")]
    [InlineData("infinityfixed 9", "remove")]
    [InlineData("ballcopy 1", "remove, pass")]
    [InlineData("rowhit 9", "pass")]
    public void Tells_what_can_be_done_with_it(string tile, string answers)
    {
        var game = new TestBoard($"normal 99, {tile}").Game;
        var block = game.GetBlock(1, 3)!;
        (string, bool)[] questions =
            [("break", game.IsBreakBlock(block.Owner)), ("remove", GameManager.CanRemoveBlock(block)),
                ("pass", GameManager.CheckType(block))];
        // Only the names of the questions answered with yes are joined, in the fixed order break,
        // remove, pass.
        Assert.Equal(answers, string.Join(", ", questions.Where(question => question.Item2).Select(question => question.Item1)));
    }

    /// <summary>
    /// The ball meets the tile in the middle column. The neighbour in column 0 loses a life only if
    /// the tile loses one too, so a chain, a closed block or an infinityfixed block leaves it at 9.
    /// </summary>
    [Theory]
    [InlineData("normal 9", 8)]
    [InlineData("chain 9", 9)]
    [InlineData("cc 9", 9)]
    [InlineData("infinityfixed 9", 9)]
    public void A_laser_ball_strikes_the_row_only_through_what_it_hurts(string tile, int neighbour)
    {
        var board = new TestBoard($"normal 9, {tile}, -");
        board.Game.BallList[0].SetBallType(BallType.LASER);
        board.Play();
        // Get takes the first match in the order of the cells, so column 0 comes before a struck
        // block of the same class in column 1.
        Assert.Equal(neighbour, board.Get<BoxBlock>().Life);
    }

    /// <summary>A block that stayed out of view couldn't be broken, so the level could never be cleared.</summary>
    [Theory]
    [InlineData("fixed 9", "")]
    [InlineData("fco 9", "")]
    [InlineData("fcc 9", "")]
    [InlineData("chain 9", "chain 9")]
    [InlineData("normal 9", "normal 9")]
    public void What_is_pushed_out_of_view_comes_down_again_or_is_gone(string tile, string left)
    {
        var board = new TestBoard(tile, visibleHeight: 4);
        // The block goes from row 3 to row 5, above the four visible rows 0 to 3. The kinds that
        // never step down are removed at this point.
        board.Game.MoveLineUp(2);
        Assert.Equal(left, board.Rows);
        // Three steps bring a block that is left from row 5 to row 2. One that is gone may still
        // be listed, so IsRemove is accepted as well.
        for (int i = 0; i < 3; i++) board.Game.MoveBlocks();
        Assert.All(board.Game.RemoveBlocks, block => Assert.True(block.IsRemove || block.Height == 2));
    }

    [Fact]
    public void A_large_bomb_that_cannot_come_down_goes_on_sliding()
    {
        // The fixed blocks fill row 3 and don't come down, so the bomb above them has to stay in
        // row 4.
        var board = new TestBoard("allbomb 9 2, -, -, -, - / fixed 9, fixed 9, fixed 9, fixed 9, fixed 9");
        var bomb = board.Get<AllBlock>();
        board.Game.MoveBlocks();
        // Taken after the step that failed, so that the difference below can only come from
        // sliding that went on afterwards.
        float before = bomb.Position.X;
        board.Stage.Seconds(0.7);
        Assert.Equal(4, bomb.Height);
        Assert.NotEqual(before, bomb.Position.X);
    }

    /// <summary>A laser on a block of several cells hits one row and one column. Its light shines through the same.</summary>
    [Theory]
    [InlineData("allbomb")]
    [InlineData("txt")]
    public void A_lasers_light_shines_through_the_cells_that_it_hits(string block)
    {
        var blocks = new TestBoard($"normal 9, -, -, - / -, -, -, - / -, -, -, - / {block} 9, -, -, normal 9").Game.RemoveBlocks;
        var hit = blocks.Single(block => block.Kind.Span > 1);
        // The two single blocks serve as rulers: one shares the column X of the large block, the
        // other its row. The light has to cross where these two meet, not in the middle of the
        // large block.
        var above = blocks.Single(each => each.X == hit.X && each != hit);
        var beside = blocks.Single(each => each.Height == hit.Height && each != hit);
        Assert.Equal(above.Position.X, hit.HitPosition.X, tolerance: 0.01f);
        Assert.Equal(beside.Position.Y, hit.HitPosition.Y, tolerance: 0.01f);
    }

    [Fact]
    public void A_key_opens_all_locks()
    {
        // The key is in row 3 and the locks are in row 4, just above the visible rows, so they
        // have to open out of view too.
        var board = new TestBoard("lock 9, lock 9, lock 9 / -, key 1, -", visibleHeight: 4);
        Assert.Contains("lock 9x, lock 9x, lock 9x", board.Rows);
        board.Play();
        // The x is gone from all three locks while their life is still 9: they were opened, not
        // hit.
        Assert.Equal("lock 9, lock 9, lock 9", board.Rows);
    }

    [Fact]
    public void A_coin_block_pays_once_in_a_level()
    {
        var board = new TestBoard("normal 9, coinadd 1, -");
        // This is the live list of the record, so the checks below see what is added later. It
        // holds cell indices, here 3 * 3 + 1 = 10.
        var paid = Root.Data.gameData.record.coinAddBlockIndex;
        int flights = 0;
        board.Game.OnCoinAnimation += (_, _) => flights++;
        board.Shoot();
        // Long enough for the ball to break the coin block, but the volley is still on its way and
        // can be undone.
        board.Stage.Seconds(0.35);
        Assert.Equal((1, 10), (flights, paid.Single()));
        // Undo brings back the block but not its payment. The second hit must therefore cause no
        // further flight and no second entry.
        board.Game.UndoVolley();
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        board.Play();
        Assert.Equal("normal 9, -, -", board.Rows);
        Assert.Equal((1, 10), (flights, paid.Single()));

        board.Game.Release();
        board.Game.Init(board.Game.currentLevelData!);
        // On a new start, a cell whose index is in the record gets a normal block with the same
        // life.
        Assert.Equal("normal 9, normal 1, -", board.Rows);
    }

    /// <summary>A level of an event can have the same number as a main one.</summary>
    [Fact]
    public void A_coin_block_that_has_paid_in_one_mode_pays_in_another()
    {
        var board = new TestBoard("normal 9, coinadd 1, -");
        board.Game.OnCoinAnimation += (_, _) => { };
        StartAgain(GAME_MODE.SUMMER);
        board.Play();
        Assert.Equal("normal 9, normal 1, -", StartAgain(GAME_MODE.SUMMER));
        Assert.Equal("normal 9, coinadd 1, -", StartAgain(GAME_MODE.NORMAL));

        // Release comes before Init, as one game object is used again. The level data can still be
        // read after Release.
        string StartAgain(GAME_MODE mode)
        {
            board.Game.Release();
            board.Game.Init(board.Game.currentLevelData!, mode: GameMode.Of(mode));
            return board.Rows;
        }
    }

    [Theory]
    [InlineData("normal 9, chain 9, -")]
    [InlineData("normal 9, coinadd 1, -")]
    [InlineData("lock 9, key 1, lock 9")]
    [InlineData("normal 9, bomb 1, lock 9 / chain 9, -, -")]
    [InlineData("normal 9, crossbomb 1, columnbomb 9 / -, -, normal 9")]
    [InlineData("normal 9, randombomb 1, fixed 9")]
    [InlineData("fco 9, co 1, fcc 9")]
    public void Comes_back_with_undo(string rows)
    {
        var board = new TestBoard(rows);
        string before = board.Rows;
        board.Shoot();
        board.Stage.Seconds(0.5);
        board.Game.UndoVolley();
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        // Leaves time for late effects of the cancelled volley, which could otherwise change the
        // board after the check.
        board.Stage.Seconds(1);
        Assert.Equal(before, board.Rows);
        // Rows shows only kind, life and place. A block that came back invisible or without a
        // collider would look right there.
        Assert.All(board.Game.RemoveBlocks, block => Assert.True(block.Picture.Enabled && block.Collider.Enabled));

        // The next volley has the same effect as the first one would have had without the undo.
        board.Play();
        var fresh = new TestBoard(rows);
        fresh.Play();
        Assert.Equal(fresh.Rows, board.Rows);
    }

    /// <summary>A number with three digits is smaller than one with two, also if it loses a digit while it still pulses.</summary>
    [Fact]
    public void A_number_has_the_size_of_its_digits_after_quick_damage()
    {
        var board = new TestBoard("normal 150, normal 70");
        var (struck, other) = (board.Game.RemoveBlocks[0], board.Game.RemoveBlocks[1]);
        // 150 - 20 = 130 still has three digits. The second hit, 130 - 60 = 70, comes during the
        // pulse and leaves two, like the block beside it that had 70 from the start.
        struck.DecreaseLife(20);
        board.Stage.Seconds(0.3);
        struck.DecreaseLife(60);
        board.Stage.Seconds(1);
        Assert.Equal(other.TextLife!.Owner.Scale, struck.TextLife!.Owner.Scale);
    }

    [Fact]
    public void Nothing_that_flashes_up_stays()
    {
        var board = new TestBoard(
            "coinadd 1, key 1, chain 1, bomb 1, columnbomb 1, aroundbomb 1 / lock 1, randombomb 1, co 1 / - / - / allbomb 1, normal 1");
        // The array is a copy, because a hit can break blocks and so change the list during the
        // loop.
        foreach (var block in board.Game.RemoveBlocks.ToArray()) block.HitBlock(BallType.NORMAL);
        // Without this check, the last one would also pass if no effect had ever been shown.
        Assert.NotEmpty(board.Game.effectParent.Children);
        board.Stage.Seconds(3);
        Assert.Empty(board.Game.effectParent.Children);
    }
}
