namespace Zephra;

/// <summary>
/// What the player is told when he comes into the lobby: one popup after the other, in the order of its table. It ends when he leaves.
/// </summary>
public sealed class LobbyQueue(TabMainPageHome home, IReadOnlyList<LobbyStep>? lines = null)
{
    static readonly LobbyStep[] all =
    [
        new("the first sync", () => !LoadingHandler.IsInitSyncComplete, WaitForInitLogin) { IsUrgent = true },
        new("the lost account", static () => LostAccount.IsToTell, static _ => LostAccount.Tell()) { IsUrgent = true },
        new("gift inbox", static () => YulfenHelper.Items.Length > 0, static _ => YulfenHelper.ShowDefaultReceiveItemsPopup()),
        new("StoreUpdatePopup", StoreUpdateChecker.IsNeedUpdate, _ => StoreUpdateChecker.Offer()) { IsUrgent = true },
        new("UpdatePopup", UpdatePopup.CheckUpdatePopup, _ => UpdatePopup.Open()),
        new("WelcomebackPopup", WelcomeBackManager.CanGetReward, _ => WelcomebackPopup.Open()),
        new("ControlCenterPushPopup", () => ControlCenter.MessageList.Count > 0, _ => ControlCenter.ShowMessage()),
        new("Daily7RewardPopup", Daily7RewardManager.CanGetDailyReward, _ => Daily7RewardPopup.Open()),
        new("AdventureEventPopup, the end", CustomAdventureManager.IsShowEndPopup, _ => CustomAdventureManager.TellEnd()),
        new Introduction("AdventureEventPopup, the start", CustomAdventureManager.CanShowStartPopup, _ => CustomAdventureManager.Invite()),
        new("EventRewardPopup and EventAlarmPopup, the end", null, _ => EventManager.TellNews()),
        new Introduction("EventAlarmPopup, the start", EventManager.CanShowAlarmPopup, _ => EventManager.TellStart()),
        new("the race's result", TolvarRaceHelper.IsResultDue, _ => TolvarRaceHelper.ShowInLobby()) { Cards = 2 },
        new Introduction("StarLeagueAlarmPopup", () => StarLeagueManager.CanShowPopup, StarLeagueInvitation.Invite) { Cards = 2 },
        new("StarLeaguePopup, the final result", StarLeagueInvitation.IsResultDue, _ => StarLeagueInvitation.ShowResult()),
        new Introduction("the race's start", TolvarRaceHelper.IsStartDue, _ => TolvarRaceHelper.ShowInLobby()),
        new("the season pass's next season", () => PremiumPassManager.HasSeasonChanged,
            _ => PremiumPassManager.ProcessEndAndLoadNewSeason()),
        new Introduction("PremiumPassAlarmPopup", () => PremiumPassManager.CanShowAlarmPopup,
            _ => PremiumPassManager.TellStart()) { Cards = 2 },
        new("GoldenCupPopup, the final result", GoldenCupInvitation.IsResultDue, GoldenCupInvitation.ShowResult) { Cards = 2 },
        new("GoldenCupAlarmPopup", GoldenCupInvitation.IsStartDue, GoldenCupInvitation.Invite),
        new Introduction("EventOfferPopup", () => MainPage.IsVisitedPlayPage && EventManager.CanShowEventOfferPopup(),
            _ => EventOfferPopup.Open(How.EVENT_EXPOSURE)) { IsOffer = true },
        new Introduction("StarterKitPopup", () => MainPage.IsVisitedPlayPage && StarterKitManager.CanShowPopup(),
            _ => StarterKitPopup.Open(How.EVENT_EXPOSURE)) { IsOffer = true },
        new Introduction("WeekendSalePopup", () => MainPage.IsVisitedPlayPage && WeekendSaleManager.CanShowPopup(),
            _ => WeekendSalePopup.Open(How.EVENT_EXPOSURE)) { IsOffer = true },
        new Introduction("PiggyBankPopup", PiggyBankManager.IsLeavePlayPageCheck,
            _ => PiggyBankPopup.Open(How.EVENT_EXPOSURE)) { IsOffer = true },
        new Introduction("BallSkinBundlePopup", BallSkinBundlePopup.CanShowPopup,
            _ => BallSkinBundlePopup.Open(How.EVENT_EXPOSURE)) { IsOffer = true },
        new Introduction("MissionTutorialPopup", () => MissionPopup.IsToExplain, _ => MissionPopup.Explain()) { Cards = 2 },
        new("DatasyncPopup", static () => DatasyncPopup.CanShowPopup, static _ => DatasyncPopup.Open()),
        new Introduction("TeamTabTutorialPopup", TeamManager.CanShowTutorial,
            static home => TeamTabTutorialPopup.Open(home.ParentTabSwiper)) { Cards = 2 },
    ];

    /// <summary>This step takes the place of all others.</summary>
    const string GoldenCup = "goldencup_start";

    /// <summary>Other pages send the player here for these, before all else.</summary>
    static readonly LobbyStep[] reasons =
    [
        new("starleague", null, static _ => StarLeagueInvitation.Show(isInvited: true)),
        new(GoldenCup, GoldenCupInvitation.IsStartDue, GoldenCupInvitation.Invite),
        new("goldencup_1level", null, static _ => GoldenCupInvitation.ShowFirstTrophy()),
        new("adventureevent", null, _ => AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.CLEAR_02)),
        new("premiumpass", () => PremiumPassManager.CanParticipate, _ => PremiumPassManager.OpenPopup()),
    ];

    /// <summary>
    /// So many popups may come between the player and his next level. What is due after them is so at his next visit, too.
    /// </summary>
    const int MostCards = 2;

    /// <summary>In seconds, between two popups.</summary>
    const float Pause = 0.1f;

    /// <summary>The names of all that has introduced itself to the player.</summary>
    static readonly Kept<string[]> met = new("LOBBY_MET", []);

    /// <summary>
    /// Since the player's last level. Who only goes from the lobby to the golden cup and back hasn't come nearer to the next one.
    /// </summary>
    static readonly PerPlayer<int> cards = new();

    /// <summary>
    /// The first news that have had no room since the player's last level, and before it. Nobody waits twice for the same.
    /// </summary>
    static readonly PerPlayer<string?> waiting = new(), overdue = new();

    bool isRunning, isToRun, hasIntroduced;
    string? reason;

    /// <summary>Called when the player comes from a level.</summary>
    public static void BeginVisit() => (cards.Value, overdue.Value, waiting.Value) = (0, waiting.Value, null);

    /// <summary>One run at a time: if the player comes again meanwhile, it begins anew after the popup that he has before him.</summary>
    public async Task Run(string? reason)
    {
        (this.reason, isToRun) = (reason, true);
        if (isRunning) return;
        isRunning = true;
        PopupEvent.OnWillEnter += CountCard;
        try
        {
            while (isToRun)
            {
                isToRun = false;
                await TakeAll(this.reason);
            }
        }
        finally
        {
            PopupEvent.OnWillEnter -= CountCard;
            isRunning = false;
        }
    }

    void CountCard()
    {
        if (home.IsInView) cards.Value++;
    }

    static bool HasRoom(LobbyStep step) =>
        step.IsUrgent || step.Name == overdue.Value || cards.Value == 0 || cards.Value + step.Cards <= MostCards;

    async Task TakeAll(string? reason)
    {
        if (Array.Find(reasons, step => step.Name == reason) is { } first) await Take(first with { IsUrgent = true });
        if (reason == GoldenCup) return;
        hasIntroduced = false;
        EventCalendar.Update();
        foreach (var step in lines ?? all)
        {
            await Take(step);
            if (isToRun || !home.IsInView) return;
        }
        home.Refresh();
    }

    /// <summary>The login may bring the player further, so the queue waits for it. He may be in a level by then.</summary>
    static async Task WaitForInitLogin(TabMainPageHome home)
    {
        await After.Until(static () => LoadingHandler.IsInitSyncComplete);
        Debugger.Verbose("Complete Wait For Init Sync Complete");
        if (home.IsInView) home.Refresh();
    }

    /// <summary>The player may have opened something himself, and what follows it, such as a level, takes some frames to begin.</summary>
    static async Task Quiet()
    {
        while (IsBusy())
        {
            await After.Until(static () => !IsBusy());
            await After.Seconds(Pause);
        }

        static bool IsBusy() => PopupManager.CurrentPopup != null || PopupManager.IsChanging || PageManager.IsChanging;
    }

    /// <summary>
    /// Only one part of the game introduces itself at a visit: a player who has come far at once, with a game from another computer, would
    /// else be told of everything.
    /// </summary>
    void Meet(LobbyStep step)
    {
        hasIntroduced = true;
        met.Value = [.. met.Value, step.Name];
    }

    /// <summary>A step that fails leaves the others alone.</summary>
    async Task Take(LobbyStep step)
    {
        await Quiet();
        if (!home.IsInView) return;
        await Guard.Try(async () =>
        {
            bool isNew = step is Introduction && !met.Value.Contains(step.Name);
            if (isNew && hasIntroduced || step.IsOffer && (waiting.Value != null || !OfferPopup.IsTime)) return;
            if (!HasRoom(step))
            {
                if (step.Cards > 1 && step.IsDue?.Invoke() != false) waiting.Value ??= step.Name;
                return;
            }
            if (step.IsDue?.Invoke() == false) return;
            if (isNew) Meet(step);
            await step.Show(home);
            home.ArrangeIcons();
        }, step.Name);
    }
}
