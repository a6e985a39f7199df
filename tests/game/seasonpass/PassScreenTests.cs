/*
 * Opens the season pass as a player at level 60 on the second day of season 120, and follows its
 * popups by taps and Escape. Tests set up a visit through the season: Collect adds badges, and
 * UpdatePreviousCount marks them as seen, so the difference between the two is what opens on the
 * screen. Open returns as soon as the pass stands, before its new steps have opened, while Await
 * also waits until the screen takes input. Coins are compared with the balance from the
 * constructor.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

/// <summary>The season pass on the screen.</summary>
public sealed class PassScreenTests
{
    readonly Stage stage = BeginAnew();
    readonly SeasonInfo season = SeasonInfoManager.GetSeasonInfo(120)!;
    readonly int coins;

    public PassScreenTests()
    {
        Startup.Register();
        Root.Reload();
        SetLevel(60);
        SetTime(season.StartTime.AddDays(1));
        // Otherwise Open would lead into the tour of the first visit, which one test turns on
        // again for itself.
        PremiumPassManager.DidShowTutorial = true;
        coins = Wallet.GetItemCount("coin");
    }

    static string? Popup => PopupManager.CurrentPopup?.GetName();

    /// <summary>
    /// A popup can be the current one while it still moves in or while the screen is locked, and a
    /// tap would be lost then. Null waits until no popup is left.
    /// </summary>
    void Await(string? popup) => stage.Until(() => Popup == popup && !PopupManager.IsChanging && !ScreenMultiLock.IsLock);

    /// <summary>
    /// Doesn't wait for the screen lock, so that a test can look at the steps that are still
    /// closed.
    /// </summary>
    void Open(PremiumPassPopupState state = PremiumPassPopupState.ProgressCheck)
    {
        PremiumPassPopup.Open(state).Forget();
        stage.Until(() => Popup == nameof(PremiumPassPopup) && !PopupManager.IsChanging);
    }

    /// <summary>An object on a visible step of the pass. Steps count from 0.</summary>
    static SceneObject Find(int step, string name) => World.All<PremiumPassProgressStep>()
        .Single(row => row.Owner.Find("tier")!.All<Label>().Single().Text == $"{step}").Owner.Find(name)!;

    [Fact]
    public void New_steps_open_before_the_players_eyes_and_only_then_can_their_rewards_be_claimed()
    {
        // The steps of this season open at 0, 1, 4, 9 and 12 badges, so 10 badges open four, the
        // last of them with index 3.
        season.Collect(10);
        Open();
        Assert.False(Find(1, "btnClaim").IsLive);
        // Escape doesn't close the pass while new steps are waiting: the popup that opens them
        // still comes.
        stage.Press(Key.Escape);
        stage.Until(() => Popup == nameof(PremiumPassUnlockPopup));
        Await(nameof(PremiumPassPopup));
        Assert.False(season.HasMadeProgress);
        Assert.True(Find(3, "btnClaim").IsLive);

        stage.Tap(Find(3, "btnClaim"));
        Await(nameof(PremiumPassRewardPopup));
        // The coins arrive when the popup of the reward closes, not when it opens.
        Assert.Equal(coins, Wallet.GetItemCount("coin"));
        stage.Seconds(0.5); // else the tap would be the second one of a double click
        stage.Tap(new Vector2(540, 1800));
        Await(nameof(PremiumPassPopup));
        stage.Frames(2);
        Assert.Equal((coins + 15, true, false),
            (Wallet.GetItemCount("coin"), season.StepInfos[3].Free.IsClaimed, Find(3, "btnClaim").IsLive));
        stage.Press(Key.Escape);
        Await(null);
    }

    /// <summary>The popup that opens above the season pass closes by itself, but not before a popup that has opened above it.</summary>
    [Theory]
    [InlineData(PremiumPassPopupState.ProgressCheck)]
    [InlineData(PremiumPassPopupState.Purchase)]
    public void Another_popup_meanwhile_blocks_nothing(PremiumPassPopupState state)
    {
        season.Collect(10);
        Open(state);
        stage.Until(() => Popup == nameof(PremiumPassUnlockPopup));
        // Comes while the unlocking popup is still there, so it lies above a popup that wants to
        // close by itself.
        StarQuestTutorialPopup.Open().Forget();
        Await(nameof(StarQuestTutorialPopup));
        stage.Tap("btnOk");
        // Both upper popups must be gone by now. A leftover one would be the current popup and let
        // this wait fail.
        Await(nameof(PremiumPassPopup));
        stage.Press(Key.Escape);
        Await(null);
    }

    [Fact]
    public void The_bar_counts_for_the_step_that_it_fills()
    {
        season.Collect(6);
        // Makes 6 the count that the bar starts from. The 5 badges after it are the new ones.
        season.UpdatePreviousCount();
        season.Collect(5);
        Open();
        var label = World.Find<PremiumPassProgressBar>()!.Owner.All<Bar>().Single().Label;
        // The third step opens at 4 and the fourth at 9, so 6 badges are 2 of 5. The bar then
        // fills up to 5/5 and starts on the next step, where 11 - 9 makes 2 of 3.
        Assert.Equal("2/5", label.Text);
        stage.Until(() => label.Text == "5/5");
        stage.Seconds(0.2);
        Assert.Equal("2/3", label.Text);
    }

    /// <summary>Two taps in one frame open one popup, and the second tap gives nothing.</summary>
    [Fact]
    public void A_popup_that_cannot_be_shown_gives_nothing()
    {
        Open();
        var reward = season.StepInfos[0].Free;
        // Both calls start before a frame has passed, so the second one meets the first one's
        // popup on its way. GetReward counts steps from 1, so this is the step with index 0.
        Task[] taps = [PremiumPassManager.GetReward(1, RewardType.FREE), PremiumPassManager.GetReward(1, RewardType.FREE)];
        Await(nameof(PremiumPassRewardPopup));
        stage.Press(Key.Escape);
        // The second call must finish too, though it has shown nothing. If it hung, the test would
        // fail here.
        stage.Until(Task.WhenAll(taps));
        Assert.Equal(coins + 10, Wallet.GetItemCount("coin"));
    }

    [Fact]
    public void The_buyer_of_the_pass_sees_all_locks_go()
    {
        season.Collect(10);
        // Marks the badges as seen, so no step opens at first and the unlocking popup below can
        // only come from the purchase.
        season.UpdatePreviousCount();
        Open();
        Await(nameof(PremiumPassPopup));
        stage.Tap("ActivateButton");
        Await(nameof(PremiumPassPurchasePopup));
        stage.Tap("btnBuy");
        Await(nameof(PremiumPassGainPopup));
        Assert.True(season.IsPremium);
        stage.Press(Key.Escape);
        stage.Until(() => Popup == nameof(PremiumPassUnlockPopup));
        Await(nameof(PremiumPassPopup));
        // The list is back at its start, within one unit, so the player sees the first locks open.
        Assert.Equal(0, World.Find<TableView>()!.Content.Offset.Y, 1f);
        // Ten badges have opened four steps, which gives at least four rewards to claim.
        Assert.True(World.All<PremiumPassProgressFrame>().Count(frame => frame.Owner.Find("btnClaim")!.IsLive) >= 4);
    }

    /// <summary>
    /// The player has bought the pass in the shop, or to play on. The steps reached since the last visit to the pass open at the next one.
    /// </summary>
    [Fact]
    public void A_pass_bought_elsewhere_opens_the_earned_premium_rewards()
    {
        season.Collect(6);
        // Six badges have opened three steps. The four that follow open the one with index 3,
        // which the player hasn't seen yet.
        season.UpdatePreviousCount();
        season.Collect(4);
        // Set directly, as a purchase outside the pass would leave it.
        season.IsPremium = true;
        Open(PremiumPassPopupState.Purchase);
        Assert.Equal((false, false), Claims(3));
        stage.Until(() => Popup == nameof(PremiumPassUnlockPopup));
        Await(nameof(PremiumPassPopup));
        // Find sees visible steps alone, so the list has to be moved to step 3 after the popup.
        World.Find<PremiumPassTrack>()!.SetScrollPosition(3);
        stage.Frames(2);
        // This visit opens the premium side. The free reward of the new step stays closed until
        // the next visit, which opens it below.
        Assert.Equal((false, true), Claims(3));
        stage.Press(Key.Escape);
        Await(null);

        Open();
        stage.Until(() => Popup == nameof(PremiumPassUnlockPopup));
        Assert.Contains(World.All<Label>(), label => label.Text == "TIER UNLOCKED!");
        Await(nameof(PremiumPassPopup));
        Assert.Equal((true, true), Claims(3));

        // Climbs from the free button to the row of the step, which holds both frames, the free
        // one first and the premium one second.
        static (bool Free, bool Premium) Claims(int step)
        {
            bool[] claims = [.. Find(step, "btnClaim").Parent!.Parent!.All<PremiumPassProgressFrame>()
                .Select(frame => frame.Owner.Find("btnClaim")!.IsLive)];
            return (claims[0], claims[1]);
        }
    }

    [Theory]
    [InlineData(PremiumPassUnlockType.TierUnlock, "TIER UNLOCKED!")]
    [InlineData(PremiumPassUnlockType.PremiumUnlock, "PREMIUM PASS\nUNLOCKED!")]
    public void A_lock_that_springs_open_goes_by_itself(PremiumPassUnlockType type, string text)
    {
        var closed = PopupManager.ShowAsync("PremiumPassUnlockPopup", type);
        stage.Until(() => World.All<Label>().Any(label => label.Text == text));
        // Nothing is tapped between the text and this wait, so the popup has to close by itself.
        stage.Until(closed);
        Assert.Null(Popup);
    }

    /// <summary>The player can't close the popup with Escape and leave the rewards behind.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_last_rewards_of_a_season_are_claimed_whoever_shows_them(bool isNamed)
    {
        season.MarkAsSeen();
        SetTime(season.EndTime.AddDays(1));
        (isNamed ? PopupManager.ShowAsync("PremiumPassLastRewardPopup") : PremiumPassManager.ProcessEndAndLoadNewSeason()).Forget();
        Await(nameof(PremiumPassLastRewardPopup));
        stage.Press(Key.Escape);
        Await(nameof(PremiumPassLastRewardPopup));
        stage.Tap("btnClaim");
        // Opened by its name, the popup leaves nothing behind. At the end of a season it is
        // followed by the announcement of the next one.
        Await(isNamed ? null : nameof(PremiumPassAlarmPopup));
        // The first step takes no badges, so even a season without any owes its 10 coins.
        Assert.Equal((coins + 10, false), (Wallet.GetItemCount("coin"), PremiumPassManager.OwesPrizes));
    }

    [Theory]
    [InlineData(nameof(PremiumPassProgressBar))]
    [InlineData("ui_bubble")]
    public void The_first_visit_leads_to_the_first_reward_and_to_the_help(string part)
    {
        // Undoes what the constructor has set, so that the tour begins.
        PremiumPassManager.DidShowTutorial = false;
        PremiumPassManager.OpenPopup().Forget();
        Await(nameof(PremiumPassPopup));
        stage.Press(Key.Escape); // has no effect before the player has seen everything
        // Searches below the overlay, since the pass itself has buttons of the same name.
        stage.Tap(World.Find("overlay")!.Find("btnClaim")!);
        Await(nameof(PremiumPassRewardPopup));
        stage.Press(Key.Escape);
        // The overlay comes back for the second part of the tour, which points to the help. The
        // two cases tap different parts of it and must both get there.
        stage.Until(() => World.Find("overlay") is { IsLive: true } && !ScreenMultiLock.IsLock);
        Assert.True(season.StepInfos[0].Free.IsClaimed);
        stage.Tap(World.Find("overlay")!.Find(part)!);
        Await(nameof(PremiumPassHelpPopup));
        stage.Press(Key.Escape);
        Await(nameof(PremiumPassPopup));
        stage.Frames(2);
        stage.Press(Key.Escape);
        Await(null);
        // The player hasn't been told of the pass yet.
        Assert.Equal((true, true), (PremiumPassManager.DidShowTutorial, PremiumPassManager.CanShowAlarmPopup));
    }

    [Fact]
    public void Developers_have_it_all_in_a_moment()
    {
        // 133 badges open all 27 steps, the longest show that the pass can give.
        season.Collect(133);
        PremiumPassPopup.IsDevSkip = true;
        PremiumPassManager.OpenPopup().Forget();
        stage.Until(() => Popup != null);
        stage.Until(() => Popup == null, atMost: 2);
        // The switch is static and would otherwise stay on for the tests that follow.
        PremiumPassPopup.IsDevSkip = false;
        // The clock must run at its normal speed again, and the skipped steps must count as seen.
        Assert.Equal((1, false), (Clock.Scale, season.HasMadeProgress));
    }
}
