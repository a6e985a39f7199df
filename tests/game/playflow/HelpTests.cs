/*
 * Checks what the game offers a player who keeps losing, and when it asks for a rating. The loss
 * tests feed FailRush through Lose instead of playing, then look at the offer or claim it on the
 * play page. The rating tests read RateManager's decision from saved preferences and the server's
 * time, which they move on by whole days.
 */
namespace Zephra.Game.Tests;

public sealed class HelpTests
{
    static void Lose(int times)
    {
        // Init keeps the counts if level 33 is already current, so losses add up over several
        // calls unless the caller goes to another level in between.
        FailRush.Init(33, GAME_MODE.NORMAL);
        for (int i = 0; i < times; i++) FailRush.IncreaseFailCount();
    }

    /// <summary>The offer comes after two losses in a row, and after every third one.</summary>
    [Fact]
    public void Some_losses_bring_an_offer()
    {
        _ = new GameFlow(cleared: 33);
        foreach (var (losses, isOffered) in (ReadOnlySpan<(int, bool)>)[(0, false), (1, false), (2, true), (3, true), (4, false),
            (5, false), (6, true)])
        {
            // Level 0 clears the counts of the round before. Without this, the third case would
            // have 0 + 1 + 2 = 3 losses instead of 2.
            FailRush.Init(0, GAME_MODE.NORMAL);
            Lose(losses);
            Assert.Equal(isOffered, PlayVideoRewardPopup.IsShowPopup());
        }
    }

    [Fact]
    public void A_watched_video_gives_the_rocket_at_once()
    {
        var flow = new GameFlow(cleared: 33);
        Lose(2);
        flow.Stage.Until(() => AdManager.IsPossibleToShowVideo());
        PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[33], GAME_MODE.NORMAL));
        flow.Await(nameof(PlayVideoRewardPopup));
        flow.Tap("btnClaim");
        // The rocket is a RandomBombBlock among the level's blocks. No popup may be open by the
        // time it is there.
        flow.Stage.Until(() => GameFlow.Game.RemoveBlocks.Exists(block => block is RandomBombBlock));
        Assert.Null(GameFlow.Popup);
    }

    /// <summary>
    /// The limit lies between the indexes 10 and 11, so the first case ends after IsDue.
    /// </summary>
    [Theory]
    [InlineData(10, false)]
    [InlineData(11, true)]
    public void Players_are_asked_for_a_rating_once_a_day_until_they_agree(int level, bool isAsked)
    {
        var flow = new GameFlow(cleared: 12);
        Assert.Equal(isAsked, RateManager.IsDue(level));
        if (!isAsked) return;
        RateManager.Ask().Forget();
        flow.Await(nameof(RatePopup));
        flow.Tap("btnNo");
        flow.Await(null);
        // A no holds for the same day only, while the yes below must still hold a day later.
        Assert.False(RateManager.CanShow());
        SetTime(ServerTimeManager.UtcNow.AddDays(1));
        Assert.True(RateManager.CanShow());
        RateManager.Ask().Forget();
        flow.Await(nameof(RatePopup));
        flow.Tap("btnYes");
        flow.Await(nameof(ThankyouPopup));
        SetTime(ServerTimeManager.UtcNow.AddDays(1));
        Assert.False(RateManager.CanShow());
    }

    [Fact]
    public void A_player_asked_on_a_day_that_cannot_be_read_is_asked_tomorrow()
    {
        _ = new GameFlow(cleared: 12);
        // A text that is no date must neither throw nor silence the question for good: it gives
        // false today and true a day later.
        Preferences.Set("SHOW_RATE_POPUP_DATE", "soon");
        Assert.False(RateManager.CanShow());
        SetTime(ServerTimeManager.UtcNow.AddDays(1));
        Assert.True(RateManager.CanShow());
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_player_who_agreed_long_ago_is_never_asked_again(int kept, bool isAsked)
    {
        _ = new GameFlow(cleared: 12);
        Preferences.Set("SHOW_RATE", kept);
        Assert.Equal(isAsked, RateManager.CanShow());
    }
}
