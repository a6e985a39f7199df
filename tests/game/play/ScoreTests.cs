/*
 * Checks the score of a volley, the stars it earns and the praise it gets. Break reports broken
 * blocks straight to the score handler, so no ball has to fly. The score and the star count change
 * at once, while the stars on the screen wait for the bar, so tests let a second pass before they
 * look at them.
 */
namespace Zephra.Game.Tests;

public sealed class ScoreTests
{
    /// <summary>A board with ten blocks, for which the three stars take 100, 400 and 860 points.</summary>
    readonly TestBoard board = new("normal 9,normal 9,normal 9,normal 9,normal 9/normal 9,normal 9,normal 9,normal 9,normal 9");

    ScoreHandler Score => board.Game.scoreHandler;

    void Break(int count)
    {
        for (int i = 0; i < count; i++) Score.UpdateScore(default, false);
    }

    /// <summary>
    /// Looks at inactive pictures too, since a star that isn't lit yet would otherwise be missing
    /// instead of false.
    /// </summary>
    IEnumerable<bool> Stars => board.Game.hud.Owner.All<Picture>(withInactive: true).Where(picture => picture.Name == "img_star_on")
        .Select(picture => picture.Owner.Active);

    /// <summary>
    /// The nth block is worth 10n up to the 5th, 11n up to the 10th and 12n up to the 15th. Five
    /// give 10 + 20 + 30 + 40 + 50 = 150, the sixth adds 66, and the sixteenth adds 240.
    /// </summary>
    [Theory]
    [InlineData(5, 150)]
    [InlineData(6, 216)]
    [InlineData(10, 590)]
    [InlineData(15, 1370)]
    [InlineData(16, 1610)]
    public void The_more_a_volley_breaks_the_more_each_is_worth(int broken, int score)
    {
        Break(broken);
        Assert.Equal(score, Score.CurrentScore);
        // Reset ends the volley but keeps the score, so the next block is worth 10 again.
        Score.Reset();
        Break(1);
        Assert.Equal(score + 10, Score.CurrentScore);
    }

    /// <summary>The level may be over before the bar has caught up with the score.</summary>
    [Fact]
    public void Stars_count_from_their_score_on_and_light_when_the_bar_is_there()
    {
        Break(9);
        // Nine blocks give 480 points, past the 400 for the second star but short of 860.
        Assert.Equal(2, Score.starCount);
        Assert.Equal([false, false, false], Stars);
        board.Stage.Seconds(1);
        Assert.Equal([true, true, false], Stars);
    }

    [Fact]
    public void An_undone_volley_takes_its_stars_along()
    {
        Break(5);
        board.Stage.Seconds(1);
        Score.SetUndoData();
        Break(5);
        board.Stage.Seconds(1);
        Score.Undo();
        // The first five blocks gave 150 points, enough for one star, and the undo returns to just
        // that.
        Assert.Equal((150, 1), (Score.CurrentScore, Score.starCount));
        Assert.Equal([true, false, false], Stars);
    }

    [Fact]
    public void A_board_cleared_at_one_blow_earns_two_stars_and_the_bar_goes_on()
    {
        Break(1);
        Score.SkipUpdateScore();
        // The 10 points so far wouldn't earn a star; the two come from skipping.
        Assert.Equal(2, Score.starCount);
        Break(14);
        board.Stage.Seconds(1);
        Assert.Equal(3, Score.starCount);
        Assert.Equal([true, true, true], Stars);
    }

    [Fact]
    public void A_great_volley_is_cheered_twice()
    {
        Break(4);
        Assert.Equal(0, Cheers());
        // The fifth block brings the praise. It is gone after 2.1 seconds, and twelve more blocks
        // in the same volley bring one more phrase, not several.
        Break(1);
        Assert.Equal(1, Cheers());
        board.Stage.Seconds(2.1);
        Assert.Equal(0, Cheers());
        Break(12);
        Assert.Equal(1, Cheers());

        int Cheers() => World.All<PraisePhrase>().Count();
    }
}
