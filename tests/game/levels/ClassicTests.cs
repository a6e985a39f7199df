/*
 * Checks the classic mode at three depths: the rows that ClassicRows makes from a seed, turns and
 * matches run without pages by FastPlay and Match, and the whole game with its popups, led by
 * GameFlow. The tests of the last kind begin with Play, wait for a turn and write a score straight
 * into the score handler. Then they lose or leave the game, and see whether
 * ClassicMode.Instance.BestScore has kept the score.
 */
using System.Numerics;
using Zephra.Tools;
using static Zephra.TileType;

namespace Zephra.Game.Tests;

public sealed class ClassicTests
{
    /// <summary>
    /// The rows depend on the seed, so the rules are checked with 30 of them; one seed could keep a
    /// rule by chance.
    /// </summary>
    static readonly int[] seeds = [.. Enumerable.Range(0, 30)];

    /// <summary>
    /// A single ClassicRows makes the rows in turn, starting with number 1, so the row at index i
    /// has number i + 1.
    /// </summary>
    static TileData[][] Rows(int seed, int count)
    {
        var rows = new ClassicRows(new(seed));
        return [.. Enumerable.Range(1, count).Select(rows.Next)];
    }

    static int Count(TileData[] row, params TileType[] types) => row.Count(tile => types.Contains(tile.type));

    [Fact]
    public void Ten_rows_keep_their_plan()
    {
        foreach (int seed in seeds)
        {
            var rows = Rows(seed, 10);
            // The counts are sorted, so this fixes only how often each one comes: 2 to 6 normal
            // blocks, twice each, 40 in ten rows. Their order is free except for the next two
            // checks: row 1 has two, and at most one of rows 2 to 6 has six.
            Assert.Equal([2, 2, 3, 3, 4, 4, 5, 5, 6, 6], rows.Select(row => Count(row, NORMAL)).Order());
            Assert.Equal(2, Count(rows[0], NORMAL));
            Assert.InRange(rows[1..6].Count(row => Count(row, NORMAL) == 6), 0, 1);
            Assert.Equal(1, rows.Sum(row => Count(row, ROWHIT)));
            Assert.All(rows, row => Assert.Equal((9, 1), (row.Length, Count(row, BALLADD))));
            // In the first five rows, a block's life is the number of its row: 1 at index 0, and 5
            // at index 4.
            for (int i = 0; i < 5; i++)
                Assert.All(rows[i].Where(tile => tile.type is not (NONE or BALLADD)), tile => Assert.Equal(i + 1, tile.life));
        }
    }

    [Fact]
    public void Late_rows_are_full_and_take_turns_with_their_special_blocks()
    {
        foreach (int seed in seeds)
        {
            var rows = Rows(seed, 150);
            // These are rows 51 to 60. A block with its row's number as life has 60 at most, so a
            // life above 98 shows a doubled one, such as 102 in row 51.
            int doubled = rows[50..60].Count(row => row.Any(tile => tile.life > 2 * 49));
            Assert.InRange(doubled, 1, 2);
            var last = rows[140..150];
            Assert.InRange(last.Sum(row => Count(row, CO)), 0, 6);
            Assert.Equal(0, last.Sum(row => Count(row, COLUMNHIT, BALLCOPY, BOMB, RANDOMBOMB, CROSSBOMB)));
        }
    }

    [Fact]
    public void The_same_seed_gives_the_same_game()
    {
        var first = Match.PlayClassic(2, isBeginner: true);
        // Two matches that break off in the same way would be equal, too, so the first must have
        // run without a fault.
        Assert.Null(first.Fault);
        Assert.Equal(first, Match.PlayClassic(2, isBeginner: true));
    }

    /// <summary>
    /// New rows wait above those that a revival has pushed out of view. Otherwise, two rows would come as one, which would be nearly full.
    /// </summary>
    [Fact]
    public void After_a_revival_the_rows_still_come_one_by_one()
    {
        var game = FastPlay.Begin(1);
        FastPlay.Start(ClassicMode.Instance.GenerateLevelData(new(1)), GAME_MODE.CLASSIC);
        game.Revival(3, useThunder: false, usePowerBalls: false);
        FastPlay.UntilTurn();
        for (int turn = 0; turn < 3; turn++)
        {
            game.ShootBall(game.EndPoint + new Vector2(1, 0));
            FastPlay.UntilTurn();
        }
        // Blocks are grouped by column and height. If two rows had come as one, a group would have
        // two blocks.
        Assert.All(game.Blocks.OfType<CBlock>().ToLookup(block => (block.X, block.Height)), cell => Assert.Single(cell));
    }

    static GameFlow Play()
    {
        var flow = new GameFlow(cleared: 3);
        flow.Tap("Mode");
        flow.Stage.Seconds(1);
        flow.Tap("btnPlay");
        return flow;
    }

    /// <summary>The record counts as soon as the game is lost: many players close the window while they're offered to play on.</summary>
    [Fact]
    public void A_record_stays_whatever_follows_the_loss()
    {
        var flow = Play();
        // The first loss, with 7, is played on for free, and the same game reaches 9. The second
        // time, the popup is still open when the game restarts, so the 9 must be stored by then.
        foreach (int score in (int[])[7, 9])
        {
            flow.AwaitTurn();
            GameFlow.Game.scoreHandler.UpdateScoreAfterTurnEnd(score);
            flow.End(isClear: false);
            flow.Await(nameof(RevivalPopup));
            flow.Stage.Seconds(0.5);
            if (score == 7) flow.Tap("btnPlayOnCoin"); // playing on is free the first time
        }
        flow.Restart();
        Assert.Equal(9, ClassicMode.Instance.BestScore);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_the_result_the_player_leaves_or_plays_again(bool isEscape)
    {
        // Marks the free offer as used before the game starts.
        RevivalPopup.hadFree.Value = true;
        var flow = Play();
        flow.AwaitTurn();
        flow.End(isClear: false);
        flow.Await(nameof(RevivalPopup));
        flow.Tap("btnClose");
        flow.Await(nameof(ClassicModeResultPopup));
        if (isEscape) flow.Stage.Press(Key.Escape);
        else flow.Tap("btnPlay");
        flow.Stage.Seconds(5);
        Assert.Equal((null, isEscape ? nameof(MainPage) : nameof(PlayPage)), (GameFlow.Popup, GameFlow.Page));
    }

    [Fact]
    public void A_record_stays_where_the_window_is_closed_over_a_full_board()
    {
        var flow = Play();
        flow.AwaitTurn();
        GameFlow.Game.scoreHandler.UpdateScoreAfterTurnEnd(7);
        // The delay leaves the loss pending, so the window closes before RevivalPopup has come.
        flow.End(isClear: false, delay: 5);
        App.Quit();
        Assert.Equal(7, ClassicMode.Instance.BestScore);
    }

    /// <summary>A game also ends when the player leaves it, and not only with a full board. Its record counts in each case.</summary>
    [Theory]
    [InlineData("btnHome")]
    [InlineData("btnRestart")]
    [InlineData("window")]
    [InlineData("power cut")]
    public void A_record_stays_where_the_game_is_given_up(string way)
    {
        var flow = Play();
        flow.AwaitTurn();
        GameFlow.Game.scoreHandler.UpdateScoreAfterTurnEnd(7);
        GameFlow.Game.CheckGameState(0);
        flow.Stage.Seconds(1);
        // App.Quit isn't called for the power cut, so the 7 must be stored before the restart.
        if (way == "power cut") flow.Restart();
        else if (way == "window") App.Quit(isForced: true);
        else
        {
            flow.Tap("btnPause");
            flow.Await(nameof(PlaySettingPopup));
            flow.Tap(way);
            flow.Await(nameof(QuitPopup));
            flow.Tap("btnYes");
            flow.Stage.Seconds(1);
            flow.Tap("btnYes"); // the popup has asked first, and now tells what the player would lose
            // Leaving takes a while: the popups must be at rest and QuitPopup gone before the
            // record is read.
            flow.Stage.Until(() => !PopupManager.IsChanging && GameFlow.Popup != nameof(QuitPopup));
        }
        Assert.Equal(7, ClassicMode.Instance.BestScore);
    }

    [Fact]
    public void A_lost_game_is_a_new_record_once_and_then_leads_to_the_next()
    {
        var flow = Play();
        // Both games score 7. The first beats an empty record, while the second only equals it,
        // and so isn't a new one.
        foreach (string phrase in (string[])["NEW RECORD!", "SO CLOSE!"])
        {
            flow.AwaitTurn();
            GameFlow.Game.scoreHandler.UpdateScoreAfterTurnEnd(7);
            flow.End(isClear: false);
            flow.Await(nameof(RevivalPopup));
            flow.Tap("btnClose");
            flow.Await(nameof(ClassicModeResultPopup));
            Assert.Contains(World.All<Label>(), label => label.Text == phrase);
            Assert.Equal(7, ClassicMode.Instance.BestScore);
            flow.Tap("btnPlay");
        }
        flow.AwaitTurn();
        // The next game starts from 0 and doesn't go on from the 7 of the lost one.
        Assert.Equal(0, GameFlow.Game.scoreHandler.classicCurrScore);
    }
}
