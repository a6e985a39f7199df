/*
 * Shows the season pass with its rewards, popups and holiday looks. `Begin` moves the clock into a
 * season and gives the player badges that count as already seen; the factories then change single
 * claims or collect more, and open the pass or one of its popups. The season, the flags of
 * `PremiumPassManager` and the clock are shared, so changes to what `Begin` sets must follow it.
 * Some screens add to a popup that is already open, and then have to refresh or scroll the track
 * themselves.
 */
namespace Zephra;

/// <summary>Gallery screens of the season pass, in its ordinary look and in those of the holidays.</summary>
static class PassScreens
{
    const int PlainSeason = 120;

    public static readonly GalleryScreen[] All =
    [
        Pass("pass", PlainSeason),
        Pass("pass-premium", PlainSeason, badges: 40, isPremium: true),
        Pass("pass-premium-first", PlainSeason, badges: 3, isPremium: true, show: _ =>
        {
            // `Pass` has marked this reward as claimed because the pass is premium. It is made
            // claimable again while the pass is open, so the track has to be refreshed to show it.
            PremiumPassManager.CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed = false;
            World.Find<PremiumPassTrack>()!.Refresh();
        }),
        Pass("pass-end", PlainSeason, badges: 133),
        Pass("pass-bubble", PlainSeason, show: stage => TapPrize(stage, 2)),
        Pass("pass-bubble-prizes", PlainSeason, show: stage => TapPrize(stage, 5)),
        Pass("passthemes-mothersday", 25),
        Pass("passthemes-fireworks", 30, days: 8),
        Pass("passthemes-summer", 32, days: 13),
        Pass("passthemes-halloween", 37, days: 13.4, isPremium: true),
        Tour("pass-tutorial", isClaimed: false),
        Tour("pass-tutorial-badges", isClaimed: true),
        Steps("pass-opens", 2.2),
        new("pass-bought", stage =>
        {
            // The 6 badges from `Begin` count as seen and these 8 don't, so the pass opens with
            // new badges to count.
            Begin(PlainSeason, isPremium: true).Collect(8);
            Gallery.Popup(stage, () => PremiumPassManager.OpenPopup(PremiumPassPopupState.Purchase), 9);
            World.Find<PremiumPassTrack>()!.SetScrollPosition(3);
            stage.Frames(2);
        }),
        Reward("passreward", 1, RewardType.FREE),
        Reward("passreward-first", 0, RewardType.PREMIUM),
        Reward("passreward-chest", 5, RewardType.PREMIUM, 0.9),
        Reward("passreward-two", 5, RewardType.PREMIUM),
        Reward("passreward-three", 25, RewardType.PREMIUM),
        Reward("passreward-bonus", 26, RewardType.PREMIUM),
        Popup("passpopups-start", PlainSeason, PremiumPassAlarmPopup.OpenStart),
        Popup("passpopups-end", 38, () =>
        {
            // The clock is in season 38, so season 37 is over. It is marked as seen before the
            // popup about its end opens.
            SeasonInfoManager.GetSeasonInfo(37)!.MarkAsSeen();
            return PremiumPassAlarmPopup.OpenEnd();
        }),
        Popup("passpopups-purchase", PlainSeason, () => PremiumPassPurchasePopup.Open(Season, "", isToPlayOn: true)),
        Popup("passpopups-help", PlainSeason, () => PremiumPassHelpPopup.Open(Season)),
        Popup("passpopups-tier", PlainSeason, () => PremiumPassUnlockPopup.Open(PremiumPassUnlockType.TierUnlock, Season), 0.9),
        Popup("passpopups-gain", PlainSeason, () => PremiumPassGainPopup.Open(Season)),
        Popup("passpopups-premium", PlainSeason,
            () => PremiumPassUnlockPopup.Open(PremiumPassUnlockType.PremiumUnlock, Season), 0.9),
        Last("passpopups-last", 30),
        Last("passpopups-last-all", 133, isPremium: true),
        new("quit-pass", stage =>
        {
            // Prepares the pass first and then builds "quit" on top. `Show` would delete the pass
            // again.
            Begin(PlainSeason, 8);
            Gallery.Find("quit")!.Build(stage);
        }),
        new("result-pass", stage =>
        {
            var season = Begin(PlainSeason, 7, isPremium: false);
            // One badge more than the 7 already seen, as if won in the level whose result is
            // shown. That level has index 59, the last one before the player's current 60.
            season.Collect(1);
            Gallery.Popup(stage, () => ResultPopup.Open(new LevelEnd(59, true, 3)), 5);
        }),
        new("result-pass-locked", stage =>
        {
            Gallery.Popup(stage, () => ResultPopup.Open(new LevelEnd(29, true, 3)), 5);
            var widget = World.Find<ResultPopup>()!.Owner.Find(nameof(PremiumPassClearWidget))!.Get<PremiumPassClearWidget>()!;
            // Puts the widget into its locked state directly, since no season has been prepared
            // here that would lead to it.
            widget.Expose(PremiumPassClearWidgetState.Lock);
            stage.Frames(2);
        }),
    ];

    /// <summary>
    /// Looked up anew at each use. The popups in `All` read it inside their functions, which run
    /// after `Begin` has moved the clock.
    /// </summary>
    static SeasonInfo Season => PremiumPassManager.CurrentSeasonInfo!;

    /// <summary>Begins a season for a player who has this number of badges, and has already seen them on the pass.</summary>
    static SeasonInfo Begin(int number, int badges = 6, bool isPremium = false, double days = 1.5)
    {
        var season = SeasonInfoManager.GetSeasonInfo(number)!;
        // Five minutes before the given time, counted from the start: 1.5 days become 1 day, 11
        // hours and 55 minutes. The clock expects UTC.
        ServerTime.Instance.Set((season.StartTime.AddDays(days) - TimeSpan.FromMinutes(5)).ToUniversalTime());
        Root.Data.gameData.record.currentLevelIndex = 60;
        Wallet.LoadFromJson("""["coin", 1250]""");
        // Keeps the tutorial and the start popup from opening over the pass. `Tour` takes the
        // first of these back.
        PremiumPassManager.DidShowTutorial = PremiumPassManager.DidShowStartPopup = true;
        StarterKitManager.SetBuy();
        PiggyBankManager.SetIntroduced();
        season.IsPremium = isPremium;
        season.Collect(badges);
        // Has to follow `Collect`, so that these badges count as seen. Those collected after
        // `Begin` returns are new.
        season.UpdatePreviousCount();
        season.StepInfos[0].Free.IsClaimed = true;
        return season;
    }

    static GalleryScreen Pass(string name, int number, int badges = 6, bool isPremium = false, double days = 1.5,
        Action<Stage>? show = null) => new(name, stage =>
    {
        var season = Begin(number, badges, isPremium, days);
        // A premium player has claimed the first premium reward too, beside the free one that
        // `Begin` marks.
        season.StepInfos[0].Premium.IsClaimed = isPremium;
        Gallery.Popup(stage, () => PremiumPassManager.OpenPopup());
        // An unfinished pass is scrolled to its first step. One with all badges stays where it
        // opened.
        if (badges < season.GetTotalGoalSum()) World.Find<PremiumPassTrack>()!.SetScrollPosition(0);
        show?.Invoke(stage);
        stage.Frames(2);
    });

    /// <summary>
    /// `open` runs after `Begin`, so it can use `Season`.
    /// </summary>
    static GalleryScreen Popup(string name, int number, Func<Task> open, double seconds = 1) => new(name, stage =>
    {
        Begin(number);
        Gallery.Popup(stage, open, seconds);
    });

    static GalleryScreen Last(string name, int badges, bool isPremium = false) => new(name, stage =>
    {
        var season = Begin(PlainSeason, badges, isPremium);
        Gallery.Popup(stage, () => PremiumPassLastRewardPopup.Open(season));
    });

    /// <summary>Shows the rewards of a step. Steps count from 0.</summary>
    static GalleryScreen Reward(string name, int step, RewardType type, double seconds = 3) => new(name, stage =>
    {
        // With 133 badges and premium, rewards of early and late steps can be shown alike. The
        // pass is opened first, so that it lies behind the reward popup.
        var season = Begin(PlainSeason, 133, isPremium: true);
        Gallery.Popup(stage, () => PremiumPassManager.OpenPopup());
        Gallery.Popup(stage, () => PremiumPassRewardPopup.Open(season.StepInfos[step].GetStepRewardInfo(type)), seconds);
    });

    /// <summary>Shows the player's first visit to the pass, before or after the first reward is claimed.</summary>
    static GalleryScreen Tour(string name, bool isClaimed) => new(name, stage =>
    {
        // Overrides the claim that `Begin` has set, and so decides at which part of the tutorial
        // the pass opens.
        Begin(PlainSeason, 0).StepInfos[0].Free.IsClaimed = isClaimed;
        // Has to come after `Begin`, which marks the tutorial as shown.
        PremiumPassManager.DidShowTutorial = false;
        Gallery.Popup(stage, () => PremiumPassManager.OpenPopup(), 6);
    });

    /// <summary>Taps the premium reward of a step. Steps count from 0.</summary>
    static void TapPrize(Stage stage, int step)
    {
        // Brings the step into view and gives the table two frames to lay out its rows, as the
        // search below looks only at rows that are in the world.
        World.Find<PremiumPassTrack>()!.SetScrollPosition(step);
        stage.Frames(2);
        // Finds the row by the number written on it. `Single` throws if no row or more than one
        // shows this number.
        var row = World.All<PremiumPassProgressStep>().Single(row => row.Owner.Find("tier")!.All<Label>().Single().Text == $"{step}");
        // The last frame in a row is the premium reward.
        stage.Tap(row.Owner.All<PremiumPassProgressFrame>().Last().Owner);
        stage.Seconds(0.5);
    }

    static GalleryScreen Steps(string name, double seconds) => new(name, stage =>
    {
        // Adds 8 new badges to the 6 seen, and stops early enough to show the pass while it is
        // still counting them.
        Begin(PlainSeason).Collect(8);
        Gallery.Popup(stage, () => PremiumPassManager.OpenPopup(), seconds);
    });
}
