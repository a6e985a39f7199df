/*
 * Breaks bombs and firecrackers on small boards and compares the rows that are left. A board is
 * written as text, with rows divided by slashes and cells by commas, a hyphen for an empty cell
 * and the block's life after its name. Some tests break a block directly to see its effect alone,
 * others play a whole volley. Effects with rockets or dynamite take time, during which TurnLock
 * holds the turn, so the tests let the stage run before they look.
 */
namespace Zephra.Game.Tests;

/// <summary>Blocks that damage others when they break.</summary>
public sealed class BombTests
{
    /// <summary>
    /// Takes the whole life in one hit, so the block breaks whatever number it has.
    /// </summary>
    static void Break(CBlock block) => block.DecreaseLife(block.Life);

    /// <summary>Returns the rows without the empty cells around them.</summary>
    static string Plain(string rows) => string.Join('/', rows.Split('/').Select(row => row.Trim(' ', ',', '-'))).Trim('/');

    /// <summary>
    /// In the case of the crossbomb, its row and its column go, and the 7 and 8 at the corners
    /// stay. The aroundbomb takes just the adjoining cells: the 3 and 6 two columns away remain, as
    /// does the 7 two rows below.
    /// </summary>
    [Theory]
    [InlineData("normal 9 / bomb 5, normal 9, co 9, cc 9, lock 9, chain 9, fixed 9, balladd2 1 / normal 9", "normal 9 / - / normal 9")]
    [InlineData("bomb 5, infinityfixed 0, rowhit 1, columnhit 1, moveup 1, balladd 1, booster 1, gc 9, normal 9",
        "infinityfixed 0x, rowhit 1, columnhit 1, moveup 1, balladd 1, booster 1, gc 9x")]
    [InlineData("normal 9, normal 9 / columnbomb 5, normal 9 / normal 9", "normal 9 / normal 9")]
    [InlineData("-, normal 9, normal 7 / normal 9, crossbomb 5, normal 9 / normal 8, normal 9", "normal 7 / - / normal 8")]
    [InlineData("normal 1, normal 2, normal 3 / aroundbomb 5, normal 4, normal 6 / - / normal 7", "normal 3 / normal 6 / - / normal 7")]
    // One bomb sets off the next, and each explodes once.
    [InlineData("normal 9, normal 9, bomb 9 / normal 7, -, normal 9 / bomb 5, normal 9, columnbomb 9", "normal 7")]
    // A large bomb can be hit at any of its cells, but a text block only at the bright one.
    [InlineData("bomb 5 / - / -, allbomb 9, -, -, normal 9", "")]
    [InlineData("bomb 5, txt 9, -", "")]
    [InlineData("bomb 5 / -, txt 9, -", "txt 9")]
    public void Sweeps_cells(string before, string after)
    {
        var board = new TestBoard(before);
        Break(board.Get<BombBlock>());
        // Leaves time for a bomb that was hit by another to go off as well.
        board.Stage.Frames(3);
        // Both sides go through Plain, so "normal 9 / - / normal 9" becomes "normal 9//normal 9":
        // an empty row between blocks still counts, but those at the top and bottom are cut off.
        Assert.Equal(Plain(after), Plain(board.Rows));
    }

    /// <summary>
    /// All four blocks of the first row count, the bomb included. In the second row the portals
    /// vanish too, but the count stays at 2.
    /// </summary>
    [Theory]
    [InlineData("bomb 5, normal 9, ballcopy 1, balladd2 1", 4)]
    [InlineData("bomb 5, normal 9, portalin 1, portalout 1", 2)]
    public void Gives_no_points_for_portals(string row, int counted)
    {
        var board = new TestBoard(row);
        Break(board.Get<BombBlock>());
        Assert.Equal(("", counted), (board.Rows, board.Game.scoreHandler.RemoveBlockCount));
    }

    /// <summary>
    /// Of six normal blocks five are hit, so one remains, and the bomb and the cc are spared. With
    /// four targets in the row all of them go.
    /// </summary>
    [Theory]
    [InlineData("randombomb 1, normal 9, normal 9, normal 9, normal 9, normal 9, normal 9, bomb 9, cc 9", "NORMAL, BOMB, CC")]
    [InlineData("randombomb 1, normal 9, co 9, bomb 9, columnbomb 9", "")]
    // Blocks that slide or can't be hit are no targets.
    [InlineData("randombomb 1, normal 9 1, -, gc 9, infinityfixed 0", "NORMAL, GC, INFINITYFIXED")]
    public void A_firecracker_hits_five_at_most(string rows, string left)
    {
        var board = new TestBoard(rows);
        Break(board.Get<RandomBombBlock>());
        // The rockets are still on their way, so the next turn mustn't begin yet.
        Assert.True(board.Game.TurnLock);
        board.Stage.Seconds(1);
        Assert.Equal(left, string.Join(", ", board.Game.Blocks.OfType<CBlock>().Where(block => !block.IsRemove).Select(block => block.TT)));
        // A target's mark must go out with its block, or it would stay on the board where nothing
        // is left.
        Assert.DoesNotContain(board.Game.Blocks, block => block is { IsRemove: true }
            && Array.Exists(block.DamagePictures, mark => mark.IsOn));
    }

    [Fact]
    public void The_turn_waits_for_the_last_firecracker()
    {
        var board = new TestBoard("randombomb 1, randombomb 1, gc 1");
        var crackers = board.Game.RemoveBlocks.FindAll(block => block is RandomBombBlock);
        board.Game.RemoveBlocks.RemoveAll(crackers.Contains); // else they'd fire at each other
        Break(crackers[0]);
        board.Stage.Seconds(0.6);
        Break(crackers[1]);
        board.Stage.Seconds(0.9);
        // This is 1.5 seconds after the first firecracker and 0.9 after the second. The lock ends
        // within 1.2 seconds of a break, so here it is the second one that holds it.
        Assert.True(board.Game.TurnLock);
        board.Stage.Seconds(0.3);
        Assert.False(board.Game.TurnLock);
    }

    [Fact]
    public void Undo_stops_the_dynamite()
    {
        string row = string.Join(",", Enumerable.Repeat("normal 9", 9));
        var board = new TestBoard($"{row}/{row}/{row}/-/-/-,-,-,allbomb 1", visibleHeight: 8);
        string before = board.Rows;
        board.Shoot();
        // Stops in the middle of the volley, when the large bomb has just broken, so that the undo
        // meets its dynamite at work.
        board.Stage.Until(() => board.Get<AllBlock>().IsRemove);
        board.Game.UndoVolley();
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal(before, board.Rows);
        // The restored rows must also be hidden or shown properly: with a visible height of 8,
        // blocks at height 8 and above are out of view.
        Assert.All(board.Game.RemoveBlocks, block => Assert.Equal(block.Height >= 8, block.IsHide));
    }

    [Fact]
    public void Rockets_do_not_reach_the_next_level()
    {
        var board = new TestBoard("randombomb 1, normal 9, normal 9");
        Break(board.Get<RandomBombBlock>());
        // Long enough for the rockets to start, but too short for them to finish.
        board.Stage.Seconds(0.3);
        board.Game.Release();
        board.Game.Init(board.Game.currentLevelData!);
        // More than the second a firecracker needs, so a leftover rocket would have done its
        // damage by now.
        board.Stage.Seconds(2);
        Assert.Equal("randombomb 1, normal 9, normal 9", board.Rows);
        Assert.Equal(GameManager.STATE.CAN_INPUT, board.Game.State);
    }

    [Fact]
    public void The_large_bomb_clears_the_level_and_calls_the_balls_back()
    {
        string row = "normal 9, lock 9, randombomb 9, bomb 9, chain 9, fcc 9, key 9 / ";
        // Four full rows stand above the large bomb. The steel block can't be broken and so
        // remains, but it doesn't keep the level from being cleared.
        var board = new TestBoard($"{row}{row}{row}{row}- / - / -, -, allbomb 1, -, -, -, infinityfixed 0", balls: 30, visibleHeight: 8);
        board.Play();
        Assert.Equal(GameManager.STATE.GAMECLEAR, board.Game.State);
        Assert.Equal("infinityfixed 0x", Plain(board.Rows));
        // All 30 balls are back and at rest, and no lock is left over from the firecrackers that
        // the large bomb destroyed.
        Assert.Equal((30, false), (board.Game.BallList.Count, board.Game.TurnLock));
        Assert.All(board.Game.BallList, ball => Assert.False(ball.IsMove));
    }
}
