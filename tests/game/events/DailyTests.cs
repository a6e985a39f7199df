/*
 * Moves the clock through days and midnights to check what the player is given for coming back:
 * daily rewards, missions and the gift after a week away. Simple tests call the managers directly,
 * the others tap through popups on the stage or in a GameFlow. They measure success mainly by the
 * coins in the wallet, so the amount before a claim has to be read before the claim is made.
 */
namespace Zephra.Game.Tests;

public sealed class DailyTests
{
    static readonly DateTime firstDay = new(2027, 3, 1, 9, 0, 0, DateTimeKind.Utc);

    readonly Stage stage = BeginAnew();

    /// <summary>
    /// BeginAnew has already run in the field's initialiser. Each test thus starts at firstDay, and
    /// the days it adds count from there.
    /// </summary>
    public DailyTests()
    {
        Startup.Register();
        SetTime(firstDay);
    }

    /// <summary>The player comes for two years: daily, weekly or now and then.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(45)]
    public void Every_visit_brings_its_rubies_once(int every)
    {
        int visits = 0;
        // The reward depends on the number of visits and not on the days between them. With a
        // visit every 7 days, day 7 is visit 1 and brings RewardCoins[1]; visit 7 starts again at
        // RewardCoins[0].
        for (int day = 0; day < 730; day += every, visits++)
        {
            SetTime(firstDay.AddDays(day));
            int before = Wallet.GetItemCount("coin");
            Assert.True(Daily7RewardManager.GetReward(Period.Day(), hasSeenVideo: false));
            // A video doesn't open a second claim on the same day, and the difference below would
            // show it if coins had come twice.
            Assert.False(Daily7RewardManager.GetReward(Period.Day(), hasSeenVideo: true));
            Assert.Equal(Daily7RewardManager.RewardCoins[visits % 7], Wallet.GetItemCount("coin") - before);
        }
    }

    /// <summary>The player has fetched today's reward at another computer, and a sync brings this over.</summary>
    [Fact]
    public void The_daily_rewards_popup_closes_also_where_todays_were_had_meanwhile()
    {
        Daily7RewardPopup.Open().Forget();
        stage.Seconds(1);
        // Marks today as fetched while the popup is open, so the tap finds nothing left to claim
        // but must still close it.
        Daily7RewardManager.days.AddToday();
        stage.Tap("btnClaim");
        stage.Until(() => PopupManager.CurrentPopup == null);
    }

    /// <summary>
    /// After a purchase, the player gets no videos until midnight. A card opened before midnight has no room for the video's button, so the
    /// button doesn't come after midnight either.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_daily_rewards_card_offers_a_video_where_it_has_room_for_it(bool hasBought)
    {
        var flow = new GameFlow(cleared: 20);
        flow.CloseAll();
        // The clock has to stand at firstDay before the purchase and the opening, so that the step
        // of one day below takes the open card past midnight.
        SetTime(firstDay);
        Daily7RewardManager.IsResting = false;
        if (hasBought) PurchaseManager.WritePurchaseHistory();
        Daily7RewardPopup.Open().Forget();
        flow.Await(nameof(Daily7RewardPopup));
        SetTime(firstDay.AddDays(1));
        flow.Stage.Seconds(3);
        Assert.Equal(!hasBought, World.Find<Daily7RewardPopup>()!.Owner.Find("btnVideo")!.IsLive);
    }

    [Fact]
    public void A_daily_reward_claimed_past_midnight_does_not_cost_the_next()
    {
        int before = Wallet.GetItemCount("coin");
        // In the first round midnight passes while the popup is open. The claim counts for the day
        // on which it was opened, so the new day's reward is still to be had. In the second round
        // the clock is already at the new day, and the claim uses that reward up.
        for (int day = 0; day < 2; day++)
        {
            Daily7RewardPopup.Open().Forget();
            stage.Seconds(1);
            SetTime(firstDay.AddDays(1));
            stage.Tap("btnClaim");
            stage.Until(() => PopupManager.CurrentPopup == null);
            Assert.Equal(day == 0, Daily7RewardManager.CanGetDailyReward());
        }
        Assert.Equal(before + Daily7RewardManager.RewardCoins.Take(2).Sum(), Wallet.GetItemCount("coin"));
    }

    [Fact]
    public void A_mission_counts_its_blocks_until_midnight_and_pays_once()
    {
        SetLevel(15); // there are three kinds of missions up to this level
        HashSet<string> kinds = [];
        for (int day = 0; day < 30; day++)
        {
            string? last = MissionPopup.Info?.category;
            SetTime(firstDay.AddDays(day));
            // Yesterday's claim no longer counts on a new day: the stage is back at Running even
            // before ChooseIfDue draws the next mission.
            Assert.Equal(day == 0 ? MissionPopup.Stage.None : MissionPopup.Stage.Running, MissionPopup.GetStage());
            MissionPopup.ChooseIfDue();
            // A mission never has the same category as the day before. On the first day last is
            // null, which differs from any category.
            Assert.NotEqual(last, MissionPopup.Info!.category);
            kinds.Add(MissionPopup.Info.category);
            Assert.Equal(MissionPopup.Stage.Running, MissionPopup.GetStage());
            Assert.False(MissionPopup.Claim(Period.Day()));
            MissionPopup.Complete();
            Assert.True(MissionPopup.Claim(Period.Day()));
            Assert.False(MissionPopup.Claim(Period.Day()));
            // Another call on the same day must not replace the claimed mission with a new one.
            MissionPopup.ChooseIfDue();
            Assert.Equal(MissionPopup.Stage.Claimed, MissionPopup.GetStage());
        }
        Assert.Equal(3, kinds.Count);
        // Thirty missions pay once each, on top of the 200 coins held before the loop.
        Assert.Equal(200 + 30 * MissionPopup.RewardCoins, Wallet.GetItemCount("coin"));
        // The loop ended on day 29, so the clock goes back by a day here. That must not bring a
        // new mission.
        SetTime(firstDay.AddDays(28)); // in the time zone to which the player has travelled, it's still yesterday
        MissionPopup.ChooseIfDue();
        Assert.Equal(MissionPopup.Stage.Claimed, MissionPopup.GetStage());
    }

    [Fact]
    public void A_mission_that_was_reached_also_pays_who_claims_it_past_midnight()
    {
        SetLevel(60);
        MissionPopup.ChooseIfDue();
        MissionPopup.Complete();
        int before = Wallet.GetItemCount("coin");
        MissionPopup.Open().Forget();
        stage.Seconds(1);
        // The mission was completed the day before, and midnight passes between the opening of the
        // popup and the tap.
        SetTime(firstDay.AddDays(1));
        stage.Tap("btnClaim");
        stage.Until(() => PopupManager.CurrentPopup == null);
        Assert.Equal(before + MissionPopup.RewardCoins, Wallet.GetItemCount("coin"));
    }

    [Fact]
    public void The_missions_icon_says_what_waits_and_has_a_dot_for_one_to_draw_or_to_claim()
    {
        SetLevel(60);
        MissionPopup.IsExplained = true;
        var button = new DailyMissionButton();
        var screen = Canvas.Screen("lobby", 0);
        screen.SetParent(null);
        // The factory returns the button made above, so See can look into the same object that is
        // tapped on the screen.
        screen.Add(new LobbyIcons([new(IconSide.Right, 0, () => button)]).Owner);
        // Each day goes through the same captions: "Mission" with a dot before the draw, the
        // progress without a dot, "CLAIM" with a dot, and no caption once the reward is fetched.
        for (int day = 0; day < 3; day++)
        {
            SetTime(firstDay.AddDays(day));
            Assert.Equal(("Mission", true), See());
            Visit("btnOk");
            Assert.Equal(($"0/{MissionPopup.Target}", false), See());
            MissionPopup.Complete();
            Assert.Equal(("CLAIM", true), See());
            Visit("btnClaim");
            Assert.Null(See().Caption);
        }

        (string? Caption, bool HasDot) See()
        {
            // The icon gets a little over a second to follow the last change before it is read.
            stage.Seconds(1.1);
            return (button.Owner.Find("ui_pill") is { IsLive: true } pill ? pill.All<Label>().Single().Text : null,
                button.Owner.Find("ui_badge")!.IsLive);
        }

        void Visit(string answer)
        {
            stage.Tap(nameof(DailyMissionButton));
            stage.Seconds(1);
            stage.Tap(answer);
            stage.Until(() => PopupManager.CurrentPopup == null);
        }
    }

    /// <summary>
    /// Six days bring nothing. From seven days on, the rows with 0 or 119 coins bring 120 and those
    /// with no laser bring a hammer. Where neither is lacking, as with 500 coins and one laser, 100
    /// coins come instead. Amounts of -1 count as not lacking.
    /// </summary>
    [Theory]
    [InlineData(6, 0, 0, 0, 0)]
    [InlineData(7, 0, 0, 120, 1)]
    [InlineData(7, 119, 1, 120, 0)]
    [InlineData(30, 120, 0, 0, 1)]
    [InlineData(30, 500, 1, 100, 0)]
    [InlineData(30, -1, -1, 100, 0)]
    public void A_week_away_brings_what_the_player_lacks(int days, int coins, int lasers, int coinReward, int hammerReward)
    {
        Wallet.LoadFromJson($"""["coin", {coins}, "laser", {lasers}]""");
        WelcomeBackManager.Register();
        // The absence is counted from this pause, which happens at firstDay.
        App.Pause(true);
        Assert.False(WelcomeBackManager.CanGetReward());
        SetTime(firstDay.AddDays(days));
        Assert.Equal(coinReward + hammerReward > 0, WelcomeBackManager.CanGetReward());
        if (!WelcomeBackManager.CanGetReward()) return;
        // Fixes the amounts, so it has to come before they are compared and before GetReward pays
        // them.
        WelcomeBackManager.SetReward();
        Assert.Equal((coinReward, hammerReward), (WelcomeBackManager.CoinRewardCount, WelcomeBackManager.HammerRewardCount));
        WelcomeBackManager.GetReward();
        Assert.False(WelcomeBackManager.CanGetReward());
    }

    /// <summary>
    /// The lobby greets the player only after the services have answered. By then the player may be in a level, and may play all evening
    /// without coming back to the lobby.
    /// </summary>
    [Fact]
    public void Playing_before_the_greeting_only_delays_the_gift()
    {
        var flow = new GameFlow(cleared: 3);
        Daily7RewardManager.IsResting = false;
        SetTime(firstDay);
        WelcomeBackManager.SeePlayer();
        Assert.False(WelcomeBackManager.CanGetReward());
        SetTime(firstDay.AddDays(10));
        flow.Enter(1);
        // Only one day has passed since the level but eleven since SeePlayer, so entering a level
        // must not have ended the absence.
        SetTime(firstDay.AddDays(11));
        Assert.True(WelcomeBackManager.CanGetReward());
        WelcomeBackManager.GetReward();
        Assert.False(WelcomeBackManager.CanGetReward());
    }

    /// <summary>
    /// The player leaves the window open and plays every evening. A greeting after a week away isn't repeated on the following days.
    /// </summary>
    [Fact]
    public void Daily_players_are_never_away()
    {
        App.Pause(true);
        App.Pause(false);
        var flow = new GameFlow(cleared: 3);
        Daily7RewardManager.IsResting = false;
        for (int day = 1; day < 12; day++)
        {
            SetTime(firstDay.AddDays(day));
            if (day > 1) Assert.False(WelcomeBackManager.CanGetReward());
            flow.Enter(day % 2);
        }
        // The last level was played on day 11, so 19 days have passed. Once the gift is taken, the
        // day after must not bring another.
        SetTime(firstDay.AddDays(30));
        Assert.True(WelcomeBackManager.CanGetReward());
        WelcomeBackManager.GetReward();
        SetTime(firstDay.AddDays(31));
        Assert.False(WelcomeBackManager.CanGetReward());
    }
}
