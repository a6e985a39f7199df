/*
 * Checks the rules of the season pass below the screen: which season a time belongs to, how badges
 * open steps, how rewards are claimed and what survives a restart, a damaged record or a change of
 * season. Most tests start at level 60 on the second day of season 120, then collect badges or
 * move the time with SetTime and ask PremiumPassManager what it makes of that.
 * PremiumPassManager.Update notes the season being played, and a later season counts as a change
 * against that note. PlayerState.Forget drops the state in memory, so that what comes after it
 * must have been loaded.
 */
namespace Zephra.Game.Tests;

public sealed class SeasonTests
{
    readonly Stage stage = BeginAnew();

    public SeasonTests()
    {
        Startup.Register();
        Root.Reload();
        SetLevel(60);
        SetTime(Season(120).StartTime.AddDays(1));
    }

    static SeasonInfo Season(int number) => SeasonInfoManager.GetSeasonInfo(number)!;

    /// <summary>
    /// ProcessAfterGameClear runs after the player's level has gone up, so a test that cares sets
    /// the level first: SetLevel(37), then Clear(36).
    /// </summary>
    static void Clear(int levelIndex, LevelType type = LevelType.NORMAL) =>
        PremiumPassManager.ProcessAfterGameClear(levelIndex, new() { index = levelIndex, type = type });

    /// <summary>
    /// The second on which one season meets the next still belongs to the earlier one. The 42 days
    /// before season 5 hold seasons 2 to 4, 14 days each, and season 37 begins 32 × 14 = 448 days
    /// after season 5.
    /// </summary>
    [Theory]
    [InlineData("2022-03-24 23:59:59", null)]
    [InlineData("2022-03-25 00:00:00", 1)]
    [InlineData("2022-04-08 00:00:00", 1)]
    [InlineData("2022-04-08 00:00:01", null)]
    [InlineData("2022-06-10 00:00:00", 1)]
    [InlineData("2022-06-10 00:00:01", 2)]
    [InlineData("2022-07-22 00:00:00", 4)]
    [InlineData("2022-07-22 00:00:01", 5)]
    [InlineData("2023-10-20 12:00:00", 37)]
    [InlineData("2026-12-23 12:00:00", 120)]
    public void Seasons_follow_the_calendar(string time, int? season) =>
        Assert.Equal(season, SeasonInfoManager.GetSeasonInfo(DateTime.Parse(time))?.SeasonNumber);

    /// <summary>
    /// The number of steps stays at 27 while badges and prizes differ: season 4 needs fewer badges
    /// than season 1, and season 5 has another prize on the second step.
    /// </summary>
    [Theory]
    [InlineData(1, 171, "hammer", 240)]
    [InlineData(4, 133, "hammer", 240)]
    [InlineData(5, 133, "trioball", 60)]
    public void Each_block_of_seasons_has_its_own_steps(int number, int badges, string second, int bonusCoins)
    {
        var season = Season(number);
        Assert.Equal((27, badges), (season.StepInfos.Count, season.GetTotalGoalSum()));
        Assert.Equal(second, season.StepInfos[1].Free.RewardDatas[0].itemId);
        // Single also makes sure that the coins of the last step come as one prize and not as
        // several.
        Assert.Equal(bonusCoins, season.StepInfos[26].Premium.RewardDatas.Single(prize => prize.itemId == "coin").count);
        // The premium side has a reward on each step. The free side may have gaps, which another
        // test relies on.
        Assert.All(season.StepInfos, step => Assert.False(step.Premium.IsEmpty));
    }

    /// <summary>
    /// The first step is open from the start, the second takes 1 badge and the third 3 more. So 3
    /// badges open two steps and are 2 on the way to the next, and the fourth badge opens it. 25
    /// steps take 126 badges, which leaves 132 - 126 = 6 towards the 26th.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 2, 0)]
    [InlineData(3, 2, 2)]
    [InlineData(4, 3, 0)]
    [InlineData(132, 25, 6)]
    [InlineData(133, 27, 0)]
    public void Badges_open_steps(int badges, int open, int towardsNext)
    {
        Season(120).Collect(badges);
        Assert.Equal(open, Season(120).GetOpenSteps(SeasonCountType.CURRENT));
        // With all steps open there is no locked step left, so the null itself is checked against
        // 27.
        if (PremiumPassManager.CurrentLockStep is { } next) Assert.Equal(towardsNext, next.GetStepLocalCount(badges));
        else Assert.Equal(27, open);
    }

    [Fact]
    public void The_clear_that_opens_the_pass_brings_no_badges_yet_and_later_ones_by_their_level()
    {
        // One level too few: the pass stays closed even after a clear.
        SetLevel(36);
        Clear(35);
        Assert.False(PremiumPassManager.CanParticipate);
        SetLevel(37);
        // This clear opens the pass. A hard level would bring badges, yet the count stays at 0.
        Clear(36, LevelType.HARD);
        Assert.Equal((true, 0), (PremiumPassManager.CanParticipate, Season(120).GetCount(SeasonCountType.CURRENT)));
        Assert.Equal(PremiumPassClearWidgetState.UnlockEvent, PremiumPassManager.CanShowClearPopupWidget(true, 37, false));
        Clear(37);
        Clear(38, LevelType.HARD);
        Clear(39, LevelType.SUPERHARD);
        // The mode comes from the level in progress and not from the arguments of Clear, so it has
        // to be set before each clear outside the main levels.
        LevelInProgress.Begin(GAME_MODE.EXTREMELEVEL);
        Clear(0);
        LevelInProgress.Begin(GAME_MODE.EASTER);
        Clear(0);
        // COLLECT is the count from before the last collection: 9 badges were there, and the last
        // one added 5 to make 14.
        Assert.Equal((14, 9), (Season(120).GetCount(SeasonCountType.CURRENT), Season(120).GetCount(SeasonCountType.COLLECT)));
    }

    /// <summary>A new step counts as unseen until the player has looked at the pass, even if the step has no reward for them.</summary>
    [Fact]
    public void Each_new_step_calls_the_player_once()
    {
        SetLevel(50);
        var season = Season(120);
        // The first step whose free side is empty. A player without the pass gets nothing from it.
        int empty = season.StepInfos.Index().First(step => step.Item.Free.IsEmpty).Index;
        // GoalSum counts from the start of the season, so this opens everything up to the step
        // before the empty one. Goal, used below, is what the empty step takes by itself.
        season.Collect(season.StepInfos[empty - 1].GoalSum);
        Assert.True(PremiumPassManager.HasUnseenStep);
        season.UpdatePreviousCount();
        Assert.False(PremiumPassManager.HasUnseenStep);
        season.Collect(season.StepInfos[empty].Goal);
        Assert.True(PremiumPassManager.HasUnseenStep);
    }

    [Fact]
    public void No_clock_of_the_players_own_ends_the_season()
    {
        // Leaves one badge in season 120, by which the test recognizes the untouched season at the
        // end.
        Clear(60);
        stage.Seconds(1);
        var moved = TimeSpan.FromDays(3000);
        // Moves the computer's clock and not the time of the services, far past the end of the
        // season.
        Clock.MoveWall(moved);
        _ = new Stage(); // a new start without services
        // Without a time from the services, the moved clock must not count as a new season.
        Assert.Equal((false, 120), (PremiumPassManager.HasSeasonChanged, PremiumPassManager.CurrentSeasonInfo!.SeasonNumber));
        Clock.MoveWall(-moved);
        SetTime(Season(120).StartTime.AddDays(2));
        // The badge from before is still there, so the wrong clock has neither ended nor emptied
        // the season.
        Assert.Equal((true, 1), (PremiumPassManager.CanParticipate,
            PremiumPassManager.CurrentSeasonInfo!.GetCount(SeasonCountType.CURRENT)));

        SetTime(Season(121).StartTime.AddDays(1));
        Assert.True(PremiumPassManager.HasSeasonChanged);
        // When the time goes back, the change is taken back too and season 120 can be played
        // again, because Update hasn't run in season 121.
        SetTime(Season(120).StartTime.AddDays(5));
        Assert.Equal((false, true), (PremiumPassManager.HasSeasonChanged, PremiumPassManager.CanParticipate));
    }

    /// <summary>Looks at what could be on the disk while the rewards are handed out.</summary>
    [Fact]
    public void A_kill_at_the_claim_finds_all_of_it_or_nothing()
    {
        var first = Season(120).StepInfos[0].Free;
        IReadOnlyDictionary<string, object>? disk = null;
        // Copies the settings on a second thread, as a save to the disk could do at the same
        // moment.
        var reader = new Thread(() => disk = Preferences.Copy());
        bool isTorn = false;
        // Look runs in the middle of the claim, when the wallet has just changed. A thread can
        // start once, so the reward under test must change one item alone.
        Wallet.itemChangedCallback += Look;
        Assert.True(PremiumPassManager.GetReward([first]));
        Wallet.itemChangedCallback -= Look;
        // The copy can finish once the claim is done, and disk has its value from here on.
        reader.Join();
        // Goes on as if the game had been killed after the copy: the settings are the copied ones
        // and the memory is empty.
        Preferences.Restore(disk!);
        PlayerState.Forget();
        Assert.Equal((false, true, false), (isTorn, first.IsClaimed, PremiumPassManager.GetReward([first])));
        // The coins are counted against the amount that a new player begins with.
        Assert.Equal(10, Wallet.GetItemCount("coin") - CoffreyInstance.GetInventoryItemByID("coin")!.count);

        void Look(InventoryItem item, int count)
        {
            reader.Start();
            // True if the copy got through within 20 milliseconds, while the claim was half done.
            // The claim has to keep it waiting until both the coins and the mark are set.
            isTorn = reader.Join(20);
        }
    }

    /// <summary>The player begins on a new computer, one season later.</summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(0, false)]
    public void A_record_from_the_services_brings_back_what_was_earned(int badges, bool isOwed)
    {
        var converter = new UserPremiumPassDataConverter();
        Season(120).Collect(badges);
        // The second step takes one badge. With 7 badges the claim succeeds, with 0 it is refused,
        // which the last line of the test expects to find again.
        PremiumPassManager.GetReward([Season(120).StepInfos[1].Free]);
        string record = converter.LoadFromClient().ToJsonStr();

        // Clears both the disk and the memory, so the record is the one thing left of season 120.
        Preferences.DeleteAll();
        PlayerState.Forget();
        SetTime(Season(121).StartTime.AddDays(1));
        converter.SaveToClient(converter.LoadFromJsonStr(record)!);
        SetLevel(60);
        // With 7 badges the old season still has something to tell the player. With none, the new
        // season starts without a word.
        Assert.Equal((121, isOwed), (PremiumPassManager.CurrentSeasonInfo!.SeasonNumber, PremiumPassManager.HasSeasonChanged));
        // Loaded badges count as seen, so the steps don't open before the player's eyes a second
        // time.
        Assert.Equal((badges, false), (Season(120).GetCount(SeasonCountType.CURRENT), Season(120).HasMadeProgress));
        Assert.Equal(badges > 0, Season(120).StepInfos[1].Free.IsClaimed);
    }

    /// <summary>Only the values that make sense are taken from a damaged record.</summary>
    [Theory]
    [InlineData("""{"SeasonNumber":300000,"CurrentCount":5}""", 3)]
    [InlineData("""{"SeasonNumber":-1,"CurrentCount":5}""", 3)]
    [InlineData("""{"SeasonNumber":120,"CurrentCount":-5,"IsPremium":true}""", 0)]
    [InlineData("""{"SeasonNumber":120,"CurrentCount":7,"FreeClaimList":null,"PremiumClaimList":null}""", 7)]
    [InlineData("""{"SeasonNumber":140,"CurrentCount":7}""", 3)]
    public void A_damaged_record_from_the_services_is_borne(string record, int badges)
    {
        // These 3 badges show what was refused: they stay if the record names no possible season
        // or one still to come. A negative count becomes 0, and missing lists of claims don't stop
        // the 7 from being taken.
        Season(120).Collect(3);
        var converter = new UserPremiumPassDataConverter();
        converter.SaveToClient(converter.LoadFromJsonStr(record)!);
        Assert.Equal((120, badges), (PremiumPassManager.CurrentSeasonInfo!.SeasonNumber, Season(120).GetCount(SeasonCountType.CURRENT)));
    }

    [Fact]
    public void Other_seasons_may_have_pauses_and_go_by_another_clock()
    {
        var step = new SeasonStepData(1, [], []);
        DateTime start = new(2026, 12, 1);
        // The first season lasts 3 days. From day 10 to day 30, seasons of 4 days with a pause of
        // 1 repeat every 5 days, so they begin on days 10, 15, 20 and 25 and get the numbers 2 to
        // 5.
        SeasonInfoManager.Init([new(new SeasonTimeSimpleData(start, 3), [step]),
            new(new SeasonTimeLoopData(start.AddDays(10), 4, start.AddDays(30), pauseDays: 1), [step, step])]);
        Assert.Equal(5, SeasonInfoManager.GetMaxSeasonNumber());
        // Day 14.5 lies in the pause after season 2, which ends on day 14. Asked for the previous
        // season, the calendar gives 2 there, and still 5 after the end. Before the first season
        // there is nothing to fall back on.
        foreach (var (day, season, previous) in ((double, int?, int?)[])[(-1, null, null), (1, 1, 1), (5, null, 1), (11, 2, 2),
            (14.5, null, 2), (16, 3, 3), (31, null, 5)])
            Assert.Equal((season, previous), (SeasonInfoManager.GetSeasonInfo(start.AddDays(day))?.SeasonNumber,
                SeasonInfoManager.GetSeasonInfo(start.AddDays(day), returnPreviousIfNotExist: true)?.SeasonNumber));

        // Sets the two clocks apart: the computer is at day 11, in season 2, and the services are
        // at day 1, in season 1.
        Clock.MoveWall(start.AddDays(11) - Clock.Now);
        SetTime(start.AddDays(1));
        Assert.Equal(1, PremiumPassManager.NowSeasonInfo!.SeasonNumber);
        PremiumPassManager.UseServerTime = false;
        Assert.Equal(2, PremiumPassManager.NowSeasonInfo!.SeasonNumber);
        World.Reset();
        // The reset brings back the usual calendar, whose last block has no end.
        Assert.Equal(SeasonTimeLoopData.Endless, SeasonInfoManager.GetMaxSeasonNumber());
    }

    /// <summary>
    /// A time outside the seasons has the number -1. Asked for the one before, a pause gives the
    /// last season, and the time before all seasons gives 0, which has no data.
    /// </summary>
    [Theory]
    [InlineData("2022-03-24 12:00", -1, 0, null)]
    [InlineData("2022-05-01 12:00", -1, 1, 171)]
    [InlineData("2022-07-01 12:00", 3, 3, 133)]
    public void A_pause_has_no_season_or_the_one_before_it(string day, int number, int previous, int? badges)
    {
        var time = DateTime.Parse(day);
        Assert.Equal((number, previous), (SeasonInfoManager.GetSeasonNumber(time), SeasonInfoManager.GetSeasonNumber(time, true)));
        Assert.Equal(badges, SeasonInfoManager.GetSeasonData(previous)?.StepDatas.Sum(step => step.goal));
        Assert.Equal(number > 0, SeasonInfoManager.GetSeasonData(time) != null);
    }

    /// <summary>With 132 of 133 badges, the 26th step is still locked, and the last one with it.</summary>
    [Theory]
    [InlineData(0, 2, 1, 2)]
    [InlineData(132, 26, 25, 26)]
    [InlineData(133, null, 27, 27)]
    public void Each_count_has_a_step_that_it_works_on(int badges, int? locked, int unlocked, int shown)
    {
        var season = Season(120);
        // Sets the count directly, without collecting, so no limit or waiting badge plays a part.
        season.CurrentCount = badges;
        Assert.Equal((locked, unlocked), (season.CurrentLockStep?.StepNumber, season.CurrentUnlockStep!.StepNumber));
        // The step that is shown is the locked one that the badges work on. Once nothing is
        // locked, it is the last step.
        Assert.Equal(shown, season.GetStepInfoByCount(SeasonCountType.CURRENT).StepNumber);
        // Nothing has been claimed, so the first step comes next whatever the count is.
        Assert.Equal(1, season.GetNextClaimableStepInfo(RewardType.FREE)!.StepNumber);
        Assert.False(PremiumPassManager.CanAnyStepRewardBeClaim(RewardType.PREMIUM));
        Assert.True(season.IsAllClaimed(RewardType.PREMIUM)); // the player has none to claim
    }

    /// <summary>
    /// 133 badges open all steps. A player can have more, but gets at most 133 at once, and another computer gets at most 133 in all.
    /// </summary>
    [Theory]
    [InlineData(127, 20, 147)]
    [InlineData(0, 500, 133)]
    public void The_last_badges_may_be_more_than_are_needed(int before, int won, int after)
    {
        var season = Season(120);
        season.CurrentCount = before;
        season.AddTempCount(won);
        season.Collect();
        season.Collect(1);
        // 127 + 20 makes 147, since one gain may go past the end, while 500 is cut to 133. The
        // single badge collected afterwards adds nothing to a full season, so CollectCount still
        // shows the value from before the big gain.
        Assert.Equal((after, before), (season.CurrentCount, season.CollectCount));
        PremiumPassManager.Update();
        var converter = new UserPremiumPassDataConverter();
        var saved = converter.LoadFromClient();
        // Empties the season, so that the 133 below must come from the saved record, where 147 is
        // cut as well.
        season.Reset();
        converter.SaveToClient((BaseUserData)saved);
        Assert.Equal(133, season.CurrentCount);
    }

    [Fact]
    public void Waiting_badges_come_with_the_next_ones()
    {
        var season = Season(120);
        season.AddTempCount(3);
        Assert.Equal((0, 3), (season.GetCount(SeasonCountType.CURRENT), season.GetCount(SeasonCountType.TEMP_COLLECT)));
        // Takes the waiting 3 along with the new one, which makes 4. The call after it finds
        // nothing left and must not count them twice.
        season.Collect(1);
        season.Collect();
        Assert.Equal((4, 0), (season.GetCount(SeasonCountType.CURRENT), season.GetCount(SeasonCountType.TEMP_COLLECT)));
        // From PREVIOUS, which is still 0, the 4 badges open new steps. COLLECT has caught up with
        // CURRENT, because the last collection brought nothing.
        Assert.Equal((true, false), (season.IsStepUpgradable(SeasonCountType.CURRENT, SeasonCountType.PREVIOUS),
            season.IsStepUpgradable(SeasonCountType.CURRENT, SeasonCountType.COLLECT)));
        // Step numbers count from 1 and StepInfos from 0, so number 2 follows the item at 0.
        Assert.Same(season.StepInfos[0], season.GetStepInfoByNumber(2)!.PreviousStep);
        Assert.Null(season.StepInfos[0].PreviousStep);
    }

    [Fact]
    public void A_season_stays_over_only_where_that_is_wanted()
    {
        PremiumPassManager.Update();
        SetTime(Season(121).StartTime.AddDays(1));
        // Notes season 121 as played. The highest season keeps that when the time goes back, while
        // the last played one follows the time to 120.
        PremiumPassManager.Update();
        SetTime(Season(120).StartTime.AddDays(1));
        Assert.Equal((120, 121, 1, true), (PremiumPassManager.LastPlayedSeasonNumber, PremiumPassManager.HighestPlayedSeasonNumber,
            PremiumPassManager.LowestPlayableSeasonNumber, PremiumPassManager.CanParticipate));
        // Lifts the lowest playable season to the highest one played, which shuts the player out
        // of season 120 until time catches up.
        PremiumPassManager.LockPreviousSeason = true;
        Assert.Equal((121, false), (PremiumPassManager.LowestPlayableSeasonNumber, PremiumPassManager.CanParticipate));
    }

    [Fact]
    public void A_season_that_is_loaded_is_the_players_until_the_next_one()
    {
        // Loading makes season 118 the current one, but its time is over, so nobody can take part
        // in it.
        PremiumPassManager.LoadSeasonInfo(Season(118));
        Assert.Equal((118, false), (PremiumPassManager.CurrentSeasonNumber, PremiumPassManager.CanParticipate));
        PremiumPassManager.LoadSeasonInfo(PremiumPassManager.NowSeasonInfo);
        Assert.Equal((120, true), (PremiumPassManager.CurrentSeasonNumber, PremiumPassManager.CanParticipate));
        SetTime(Season(121).StartTime.AddDays(1));
        // Nobody loads season 121: the change of time replaces the loaded season.
        Assert.Equal(121, PremiumPassManager.CurrentSeasonNumber);
    }

    /// <summary>A season pass that is open from the beginning, and doesn't announce itself.</summary>
    sealed class OtherPass : SeasonPassManagerModel<OtherPass>;

    [Fact]
    public void Another_pass_follows_the_calendar_by_itself()
    {
        SetLevel(0);
        Assert.False(OtherPass.HasSeasonChanged);
        // Without an Update before, there is no season to compare with and so no change. The
        // static state of a generic class exists once for each type argument, so OtherPass has a
        // note of its own.
        OtherPass.Update();
        Assert.Equal((120, false), (OtherPass.LastPlayedSeasonNumber, OtherPass.HasSeasonChanged));
        SetTime(Season(121).StartTime.AddDays(1));
        Assert.True(OtherPass.HasSeasonChanged);
        OtherPass.Update();
        Assert.False(OtherPass.HasSeasonChanged);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-2)]
    public void Seasons_that_repeat_within_a_day_are_refused(int days)
    {
        // The constructor accepts the length. The refusal comes with the first question about a
        // time.
        var time = new SeasonTimeLoopData(new(2026, 12, 1), days);
        Assert.Throws<ArgumentException>(() => time.GetSeasonLocalNumber(new(2026, 12, 5)));
        Assert.Throws<ArgumentException>(() => time.IsValidSeasonTime(new(2026, 12, 5)));
    }

    /// <summary>The next badge counts at once. The player is told of the new season once, also in its last days.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(13)]
    public void A_player_with_nothing_left_to_fetch_only_hears_of_the_change(int day)
    {
        PremiumPassManager.Update();
        // The spread copies the rewards into a new list first, so claiming them can't disturb the
        // walk through them.
        PremiumPassManager.GetReward([.. Season(120).ClaimableRewards]);
        SetTime(Season(121).StartTime.AddDays(day));
        PremiumPassManager.Update();
        // With all rewards fetched nothing is owed, but the change is still open until the player
        // has been told.
        Assert.Equal((false, true), (PremiumPassManager.OwesPrizes, PremiumPassManager.HasSeasonChanged));
        PremiumPassManager.ProcessEndAndLoadNewSeason().Forget();
        // The popup for the last rewards is left out, as it would have nothing to give.
        stage.Until(() => PopupManager.CurrentPopup is PremiumPassAlarmPopup);
        Assert.False(PremiumPassManager.HasSeasonChanged);
        Assert.Equal((121, true), (PremiumPassManager.CurrentSeasonInfo!.SeasonNumber, PremiumPassManager.CanShowAlarmPopup));
    }

    [Fact]
    public void Nobody_hears_of_a_season_that_ended_before_the_pass_was_open()
    {
        SetLevel(20);
        // Notes season 120 while the pass is still closed at level 20. The same calls at level 60
        // would announce a change.
        PremiumPassManager.Update();
        SetTime(Season(121).StartTime.AddDays(1));
        SetLevel(60);
        PremiumPassManager.Update();
        Assert.False(PremiumPassManager.HasSeasonChanged);
    }

    /// <summary>
    /// The piggy bank shrinks even if the old season still has rewards for the player. A wrong clock takes no rubies, and the player's
    /// other computer sees no difference between the saves.
    /// </summary>
    [Fact]
    public void The_golden_piggy_bank_ends_with_its_season()
    {
        Season(120).IsPremium = true;
        PremiumPassManager.GetReward([.. Season(120).ClaimableRewards]);
        PiggyBankManager.SetCoin(690);
        // The step back to season 120 shows that the 40 rubies weren't lost. The smaller amount is
        // worked out when asked for, and the saved one stays at 690 throughout.
        foreach (var (season, coins) in ((int, int)[])[(120, 690), (121, 650), (120, 690)])
        {
            SetTime(Season(season).StartTime.AddDays(1));
            Assert.Equal((coins, 690), (PiggyBankManager.GetCoin(), new UserPiggyBankDataConverter().LoadFromClient().coin));
        }
    }

    /// <summary>A season that the player hasn't played has a reward, too: its first step takes no badges.</summary>
    [Fact]
    public void A_given_pass_always_brings_its_rewards()
    {
        // There is no season 0, so there is nothing to give.
        Assert.Null(PremiumPassManager.Gift(0));
        // Gift returns an action, and the pass is given when that is called.
        PremiumPassManager.Gift(120)!();
        Assert.Equal((true, false), (PremiumPassManager.IsPremium(), PremiumPassManager.OwesPrizes));
        // Season 100 is over, so its rewards are owed at once, while those of the running season
        // above can still be claimed in the pass.
        PremiumPassManager.Gift(100)!();
        Assert.True(PremiumPassManager.OwesPrizes);
        // The two entries are the free and the premium reward of the first step, which is open
        // without badges.
        Assert.Equal(["coin", "coin"], Season(100).ClaimableRewards.SelectMany(reward => reward.RewardDatas).Select(prize => prize.itemId));
    }
}
