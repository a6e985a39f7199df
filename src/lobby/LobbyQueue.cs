using static Zephra.LobbyNews;

namespace Zephra;

/// <summary>
/// What the player is told when he comes into the lobby: one card after the other, in the order of its table. It ends when he
/// leaves.
/// </summary>
public sealed class LobbyQueue(TabMainPageHome home, IReadOnlyList<LobbyStep>? steps = null)
{
    /// <summary>In seconds: between two cards, and for the services to tell of prizes.</summary>
    const float Pause = 0.1f, Patience = 3;

    static readonly LobbyStep[] all =
    [
        new(Urgent, "services", static () => true, static _ => WaitForServices()),
        new(Urgent, "lost account", static () => LostAccount.IsToTell, static _ => LostAccount.Tell()),
        new(Urgent, "needed version", static () => StoreUpdateChecker.IsMustUpdate, static _ => StoreUpdateChecker.Offer()),

        new(Prize, "gifts", static () => YulfenHelper.Items.Length > 0, static _ => YulfenHelper.ShowDefaultReceiveItemsPopup()),
        new(Prize, "presents", static () => ControlCenter.HasPresents, static _ => ControlCenter.ShowPresents()),
        new(Prize, "welcome back", WelcomeBackManager.CanGetReward, static _ => WelcomebackPopup.Open()),
        new(Prize, "daily reward", Daily7RewardManager.CanGetDailyReward, static _ => Daily7RewardPopup.Open()),
        new(Prize, "race", TolvarRaceHelper.IsPrizeDue, static _ => TolvarRaceHelper.ShowPrize()),
        new(Prize, "star league", StarLeagueInvitation.IsPrizeDue, static _ => StarLeagueInvitation.ShowResult()),
        new(Prize, "season pass", static () => PremiumPassManager.OwesPrizes, static _ => PremiumPassManager.GiveLastPrizes()),
        new(Prize, "season pass's step", static () => PremiumPassManager.HasUnseenStep, static _ => PremiumPassManager.OpenPopup()),
        new(Prize, "weekend adventure", static () => CustomAdventureManager.LeftChests.Any(),
            static _ => CustomAdventureManager.ShowLeftChests()),
        new(Prize, "holiday", static () => EventManager.WaitingRewards.Any(), static _ => EventManager.ShowRewards()),
        new(Prize, "golden cup", GoldenCupInvitation.IsPrizeDue, GoldenCupInvitation.ShowResult),

        new(Notice, "message", static () => ControlCenter.MessageList.Count > 0, static _ => ControlCenter.ShowMessage()),
        new(Notice, "star league", StarLeagueInvitation.IsEndToTell, static _ => StarLeagueInvitation.ShowResult()),
        new(Notice, "golden cup", GoldenCupInvitation.IsEndToTell, GoldenCupInvitation.ShowResult),
        new(Notice, "holiday", static () => EventManager.EndedEvent != null, static _ => EventManager.TellEnd()),
        new(Notice, "season pass", static () => PremiumPassManager.IsEndToTell, static _ => PremiumPassManager.TellEnd()),
        new(Notice, "new levels", UpdatePopup.CheckUpdatePopup, static _ => UpdatePopup.Open()),
        new(Notice, "new version", StoreUpdateChecker.IsNeedUpdate, static _ => StoreUpdateChecker.Offer()),
        new(Notice, "saved game", static () => DatasyncPopup.CanShowPopup, static _ => DatasyncPopup.Open()),

        new(Beginning, "golden cup", static () => GoldenCupManager.CanShowAlarmPopup, GoldenCupInvitation.Invite),
        new(Beginning, "weekend adventure", CustomAdventureManager.CanShowStartPopup, static _ => CustomAdventureManager.Invite()),
        new(Beginning, "holiday", EventManager.CanShowAlarmPopup, static _ => EventManager.Invite()),
        new(Beginning, "star league", static () => StarLeagueManager.CanShowPopup, static _ => StarLeagueInvitation.Invite()),
        new(Beginning, "race", TolvarRaceHelper.IsStartDue, static _ => TolvarRaceHelper.ShowInLobby()),
        new(Beginning, "season pass", static () => PremiumPassManager.CanShowAlarmPopup,
            static _ => PremiumPassManager.TellStart()),
        new(Beginning, "missions", static () => MissionPopup.IsToExplain, static _ => MissionPopup.Explain()),
        new(Beginning, "teams", TeamManager.CanShowTutorial, static home => TeamTabTutorialPopup.Open(home.ParentTabSwiper)),

        new(Offer, "holiday offer", static () => MainPage.IsVisitedPlayPage && EventManager.CanShowEventOfferPopup(),
            static _ => EventOfferPopup.Open(How.EVENT_EXPOSURE)),
        new(Offer, "starter kit", static () => MainPage.IsVisitedPlayPage && StarterKitManager.CanShowPopup(),
            static _ => StarterKitPopup.Open(How.EVENT_EXPOSURE)),
        new(Offer, "weekend sale", static () => MainPage.IsVisitedPlayPage && WeekendSaleManager.CanShowPopup(),
            static _ => WeekendSalePopup.Open(How.EVENT_EXPOSURE)),
        new(Offer, "piggy bank", PiggyBankManager.IsLeavePlayPageCheck, static _ => PiggyBankPopup.Open(How.EVENT_EXPOSURE)),
        new(Offer, "all balls", BallSkinBundlePopup.CanShowPopup, static _ => BallSkinBundlePopup.Open(How.EVENT_EXPOSURE)),
    ];

    /// <summary>
    /// Other pages send the player here for these, before all else: he has won something there, or wants to see it, or came too late.
    /// </summary>
    static readonly LobbyStep[] reasons =
    [
        new(Prize, WayOn.Adventure, static () => true, static _ => AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.CLEAR_02)),
        new(Urgent, "adventureevent_over", static () => true, static _ => AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.END)),
        new(Prize, WayOn.PremiumPass, static () => PremiumPassManager.CanParticipate, static _ => PremiumPassManager.OpenPopup()),
        new(Notice, WayOn.FirstTrophy, static () => GoldenCupInvitation.IsFirstTrophyNew,
            static _ => GoldenCupInvitation.ShowFirstTrophy()),
    ];

    bool isRunning, isToRun;
    string? reason;

    /// <summary>One run at a time: if the player comes again meanwhile, it begins anew after the card that he has before him.</summary>
    public async Task Run(string? reason)
    {
        (this.reason, isToRun) = (reason, true);
        if (isRunning) return;
        isRunning = true;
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
            isRunning = false;
        }
    }

    async Task TakeAll(string? reason)
    {
        EventCalendar.Update();
        foreach (var step in reasons.Where(step => step.Name == reason).Concat(steps ?? all))
        {
            // Other pages send the player here for the cup. Besides it he only gets his prizes then.
            if (reason == WayOn.GoldenCup && step is { Kind: > Prize, Name: not "golden cup" }) continue;
            await Take(step);
            if (isToRun || !home.IsInView) return;
        }
        home.Refresh();
    }

    /// <summary>
    /// The login may bring the player further, so the queue waits for it, and then for word of what he has won. He may be in a level by
    /// then.
    /// </summary>
    static async Task WaitForServices()
    {
        await After.Until(static () => LoadingHandler.IsInitSyncComplete);
        Debugger.Verbose("Complete Wait For Init Sync Complete");
        await Task.WhenAll(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: TolvarHelper.IsRacing),
            GoldenCupManager.LookAgain(),
            StarLeagueManager.IsEnterRanking ? FirebaseRanking.CheckRanking() : Task.CompletedTask).InTime(Patience);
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

    /// <summary>A step that fails leaves the others alone.</summary>
    async Task Take(LobbyStep step)
    {
        await Quiet();
        if (!home.IsInView) return;
        await Guard.Try(async () =>
        {
            if (!step.IsDue()) return;
            await step.Show(home);
            EventCalendar.Update();
            home.ArrangeIcons();
        }, step.Name);
    }
}
