/*
 * Tests the popup that offers to go on after a loss, for rubies, for a video or, the first time
 * ever, for free. Lost() starts level index 25 with 500 rubies and ends at the open popup;
 * LoseAgain() repeats the loss in the same game, and GoesOn() checks that play really continues.
 * Other tests leave the popup for the shop or the rescue bundle and return, often with hasty
 * clicks that must cost nothing. Medals, wallet and the times of videos are static, so Lost() sets
 * what a test depends on.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class RevivalTests
{
    const int Level = 25;

    /// <summary>Starts a game and loses a level for the first time. The popup after the loss is open.</summary>
    static GameFlow Lost(bool isFirstEver = false, int streak = 0, int? videoSeenAt = null, GAME_MODE mode = GAME_MODE.NORMAL)
    {
        // Medals left by another test would make the first click on X show what the player loses,
        // instead of leaving.
        MedalRushManager.MedalRushCount = 0;
        var flow = new GameFlow(Level);
        RevivalPopup.hadFree.Value = !isFirstEver;
        Wallet.LoadFromJson("""["coin", 500]""");
        // Enter() is told only the level, so the page is opened with the wanted mode beforehand.
        PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[Level], mode));
        flow.Enter(Level);
        // Negative seconds lie in the past. Without a value, the stored time stays as it is.
        if (videoSeenAt is { } seconds) RevivalPopup.LastVideo.Value = ServerTimeManager.Now.AddSeconds(seconds);
        if (streak > 0) ContestScreens.BeginRush(streak);
        LoseAgain(flow);
        return flow;
    }

    static void LoseAgain(GameFlow flow)
    {
        flow.End(isClear: false);
        flow.Await(nameof(RevivalPopup));
    }

    static void GoesOn(GameFlow flow)
    {
        flow.AwaitTurn();
        // A block at or below this height would lose the level again, so the rescue must have
        // cleared the lowest ones.
        Assert.DoesNotContain(GameFlow.Game.RemoveBlocks, block => block.Height <= GameManager.GAMEOVER_HEIGHT);
    }

    static void Watch(GameFlow flow, bool toTheEnd = true)
    {
        flow.Tap("btnVideo");
        flow.Watch(toTheEnd);
        // The lock may not have begun yet, and the next line would then return too early.
        flow.Stage.Seconds(0.5);
        flow.Stage.Until(() => !ScreenMultiLock.IsLock);
    }

    /// <summary>
    /// False means that the object exists but isn't live. A name that isn't found fails the test,
    /// so a misspelt one can't pass as hidden.
    /// </summary>
    static bool IsShown(string name) => World.Find(name)!.IsLive;

    [Fact]
    public void The_first_one_is_free_and_the_others_cost_more_and_more()
    {
        var flow = Lost(isFirstEver: true);
        Assert.False(IsShown("btnVideo"));
        flow.Tap("btnPlayOnCoin");
        GoesOn(flow);
        // The free rescue takes nothing and doesn't raise the price: 500 falls to 380, then to
        // 180.
        int left = 500;
        foreach (int cost in (int[])[120, 200])
        {
            LoseAgain(flow);
            flow.Tap("btnPlayOnCoin");
            GoesOn(flow);
            Assert.Equal(left -= cost, Wallet.GetItemCount("coin"));
        }
    }

    [Fact]
    public void Paying_at_a_level_ends_the_videos_there_but_not_in_other_modes()
    {
        var flow = Lost();
        Assert.True(IsShown("btnVideo"));
        flow.Tap("btnPlayOnCoin");
        GoesOn(flow);
        PlayAgain(GAME_MODE.NORMAL);
        Assert.False(IsShown("btnVideo"));
        flow.Tap("btnPlayOnCoin");
        GoesOn(flow);
        PlayAgain(GAME_MODE.EXTREMELEVEL);
        Assert.True(IsShown("btnVideo"));

        void PlayAgain(GAME_MODE mode)
        {
            // Starts the level afresh, so what is remembered about the payment must outlast a
            // single game.
            PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[Level], mode));
            flow.Enter(Level);
            LoseAgain(flow);
        }
    }

    /// <summary>The video is also offered if the last one seems to have been a year from now, because the clock was wrong.</summary>
    [Theory]
    [InlineData(-200, false)]
    [InlineData(-300, true)]
    [InlineData(365 * 86400, true)]
    public void A_video_comes_again_after_five_minutes(int seenAt, bool isOffered)
    {
        // The loss itself takes time after the video's time is set. With -200, there are 100
        // seconds left before the offer would be due; -300 is just enough.
        Lost(videoSeenAt: seenAt);
        Assert.Equal(isOffered, IsShown("btnVideo"));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(3, false)]
    public void Every_video_brings_a_line_whatever_ends_the_popup(int videos, bool isEscape)
    {
        var flow = Lost();
        for (int i = 0; i < videos; i++) Watch(flow);
        // After a video, Escape plays on instead of giving up. The third video closes the popup by
        // itself, so then there is nothing to press.
        if (isEscape) flow.Stage.Press(Key.Escape);
        else if (videos < 3) flow.Tap("btnPlayOnAfterVideo");
        GoesOn(flow);
        Assert.Equal(videos, GameFlow.Game.Play.watchVideoCount);
    }

    /// <summary>The return from the ad doesn't count as a return to the game.</summary>
    [Fact]
    public void Going_away_after_a_video_still_pauses_the_game()
    {
        var flow = Lost();
        Watch(flow);
        flow.Tap("btnPlayOnAfterVideo");
        GoesOn(flow);
        App.Pause(true);
        flow.Await(nameof(PlaySettingPopup));
    }

    [Fact]
    public void A_cancelled_video_brings_nothing_and_is_not_offered_again()
    {
        var flow = Lost();
        Watch(flow, toTheEnd: false);
        Assert.False(IsShown("btnVideo"));
        // With 500 rubies and no medals, X leads straight to the result. A player without rubies
        // would see the rescue bundle first.
        flow.Tap("btnClose");
        flow.Await(nameof(ResultPopup));
    }

    [Fact]
    public void Buying_rubies_in_place_of_the_rescue_bundle_allows_playing_on()
    {
        var flow = Lost();
        // An empty wallet makes X bring the rescue bundle. The rubies bought later must cover the
        // first price of 120.
        Wallet.LoadFromJson("""["coin", 0]""");
        flow.Tap("btnClose");
        flow.Await(nameof(RescuebundlePopup));
        flow.Tap("btnPlus");
        flow.Await(nameof(StorePopup));
        flow.Tap("gems120");
        flow.Await(nameof(StorePopup));
        flow.Tap("btnClose");
        flow.Await(nameof(RescuebundlePopup));
        flow.Tap("btnClose");
        flow.Await(nameof(RevivalPopup));
        flow.Tap("btnPlayOnCoin");
        GoesOn(flow);
    }

    /// <summary>
    /// Ways from the popup and back to it, as the buttons that the player clicks. The player can also press Escape, or click beside a card.
    /// If there are no ads, a card says so.
    /// </summary>
    public static readonly TheoryData<string, bool> WaysBack = new()
    {
        { "btnPlus btnClose", true }, { "btnPlus gems120 btnClose", true }, { "btnPlus gems120 Escape", true },
        { "btnVideo btnClose", true }, { "btnVideo Escape", true },
        { "btnVideo btnOk", false }, { "btnVideo Escape", false }, { "btnVideo beside", false },
    };

    /// <summary>Loses a level, and goes one of the ways. Returns the last step, too, for players who repeat it.</summary>
    static (GameFlow Flow, Action LastStep) ComeBack(string way, bool hasAds)
    {
        var flow = Lost();
        if (!hasAds) AdManager.AdAllowedStatus = AdManager.AdAllowedType.PROHIBITED;
        var take = () => { };
        foreach (string step in way.Split(' '))
        {
            flow.Stage.Seconds(2);
            // Found before the press and kept in window pixels, so that the last step can be
            // repeated at the same place when its button has gone.
            var pixel = Vector2.Transform(step switch
            {
                "Escape" => default,
                "beside" => new(0, -5),
                _ => Stage.Find(step).WorldCenter,
            }, View.ToWindow);
            take = () =>
            {
                if (step == "Escape") Keyboard.Down(Key.Escape);
                else Pointer.Press(pixel);
                flow.Stage.Seconds(0.4); // a slow hand
                // Both are released, whichever of them the step has pressed.
                Keyboard.Up(Key.Escape);
                Pointer.Release(pixel);
                flow.Stage.Frames();
            };
            take();
        }
        flow.Stage.Until(() => !ScreenLock.IsLock);
        flow.Await(nameof(RevivalPopup));
        return (flow, take);
    }

    /// <summary>PLAY ON is where OK was, and Escape gives up the level.</summary>
    [Theory]
    [MemberData(nameof(WaysBack))]
    public void Coming_back_by_a_double_click_costs_nothing(string way, bool hasAds)
    {
        var (flow, takeLastStep) = ComeBack(way, hasAds);
        // Read only now, because some of the ways buy rubies.
        int coins = Wallet.GetItemCount("coin");
        flow.Stage.Seconds(0.1);
        takeLastStep();
        flow.Stage.Seconds(1);
        Assert.Equal((true, coins), (PopupManager.IsOpen(nameof(RevivalPopup)), Wallet.GetItemCount("coin")));
    }

    /// <summary>Playing on for the third time costs more rubies than the smallest bundle has.</summary>
    [Fact]
    public void Buying_the_rescue_bundle_allows_playing_on()
    {
        var flow = Lost();
        for (int i = 0; i < 2; i++)
        {
            // Pays 120 and then 200, so that the next price is the third one.
            flow.Tap("btnPlayOnCoin");
            GoesOn(flow);
            LoseAgain(flow);
        }
        Wallet.LoadFromJson("""["coin", 0]""");
        flow.Tap("btnClose");
        flow.Await(nameof(RescuebundlePopup));
        flow.Stage.Seconds(2);
        flow.Tap("btnBuy");
        flow.Await(nameof(RevivalPopup));
        // Clicks right after the purchase are ignored, as the next test shows, so this one waits.
        flow.Stage.Seconds(3);
        flow.Tap("btnPlayOnCoin");
        GoesOn(flow);
    }

    /// <summary>The player's click is meant for the bundle's card, which is still fading out, or for its X.</summary>
    [Theory]
    [InlineData("btnClose")]
    [InlineData("btnPlayOnCoin")]
    [InlineData("Escape")]
    public void A_click_right_after_buying_the_rescue_bundle_costs_nothing(string button)
    {
        var flow = Lost();
        Wallet.LoadFromJson("""["coin", 0]""");
        flow.Tap("btnClose");
        flow.Await(nameof(RescuebundlePopup));
        flow.Stage.Seconds(2);
        // Found before the purchase, while the popup lies below the bundle. The search starts at
        // RevivalPopup because the bundle has a btnClose, too.
        var place = button == "Escape" ? default : World.Find<RevivalPopup>()!.Owner.Find(button)!.WorldCenter;
        flow.Tap("btnBuy");
        flow.Stage.Until(() => GameFlow.Popup == nameof(RevivalPopup));
        // Read after the purchase, which has brought rubies. The three clicks follow at about 0,
        // 0.2 and 0.4 seconds.
        int coins = Wallet.GetItemCount("coin");
        for (int click = 0; click < 3; click++)
        {
            if (button == "Escape") flow.Stage.Press(Key.Escape);
            else flow.Stage.Tap(place);
            flow.Stage.Seconds(0.2);
        }
        Assert.Equal((nameof(RevivalPopup), coins), (GameFlow.Popup, Wallet.GetItemCount("coin")));
        flow.Tap("btnPlayOnCoin");
        GoesOn(flow);
    }

    /// <summary>The player only wanted to pause.</summary>
    [Fact]
    public void Escape_gives_nothing_up_as_the_level_is_lost()
    {
        var flow = Lost();
        for (int press = 0; press < 2; press++) flow.Stage.Press(Key.Escape);
        // Once this time has passed, the same key does give the level up.
        flow.Stage.Seconds(1.5);
        Assert.Equal(nameof(RevivalPopup), GameFlow.Popup);
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(ResultPopup));
    }

    /// <summary>In an extreme level, the player sees its rewards, though the medal is lost as well.</summary>
    [Theory]
    [InlineData(GAME_MODE.NORMAL, nameof(MedalRushInfoView))]
    [InlineData(GAME_MODE.EXTREMELEVEL, nameof(ExtremeInfoView))]
    public void Players_are_told_what_they_lose_by_leaving(GAME_MODE mode, string view)
    {
        var flow = Lost(streak: 2, mode: mode);
        Assert.Null(World.Find(view));
        // The first X only shows what would be lost, and the popup stays. The second one leaves,
        // and the two medals fall to 0.
        flow.Tap("btnClose");
        flow.Await(nameof(RevivalPopup));
        Assert.True(IsShown(view));
        flow.Tap("btnClose");
        flow.Stage.Until(() => MedalRushManager.MedalRushCount == 0);
    }
}
