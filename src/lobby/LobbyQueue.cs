namespace Zephra;

/// What the player is told when he comes into the lobby: one popup after the other, in the order of its table. It ends when he leaves.
public sealed class LobbyQueue(TabMainPageHome home, IReadOnlyList<LobbyStep>? lines = null)
{
    /// All there will ever be.
    static readonly LobbyStep[] all =
    [
        new("the first sync", () => !LoadingHandler.IsInitSyncComplete, WaitForInitLogin),
        new("gift inbox", static () => YulfenHelper.Items.Length > 0, static _ => YulfenHelper.ShowDefaultReceiveItemsPopup()),
        new("StoreUpdatePopup", StoreUpdateChecker.IsNeedUpdate, _ => StoreUpdateChecker.Offer()),
        new("UpdatePopup", UpdatePopup.CheckUpdatePopup, _ => UpdatePopup.Open()),
        new("WelcomebackPopup", WelcomeBackManager.CanGetReward, _ => WelcomebackPopup.Open()),
        new("ControlCenterPushPopup", () => ControlCenter.MessageList.Count > 0, _ => ControlCenter.ShowMessage()),
        new("Daily7RewardPopup", () => Root.Data.PlayersLevelIndex > 0 && Daily7RewardManager.CanGetDailyReward(), _ => Daily7RewardPopup.Open()),
        new("AdventureEventPopup, the end", CustomAdventureManager.IsShowEndPopup, _ => CustomAdventureManager.TellEnd()),
        new("AdventureEventPopup, the start", CustomAdventureManager.CanShowStartPopup, _ => CustomAdventureManager.Invite()),
        new("EventRewardPopup and EventAlarmPopup", null, _ => EventManager.TellNews()),
        new("the race's result", TolvarRaceHelper.IsResultDue, _ => TolvarRaceHelper.ShowInLobby()),
        new("StarLeagueAlarmPopup", () => StarLeagueManager.CanShowPopup, StarLeagueInvitation.Invite),
        new("StarLeaguePopup, the final result", StarLeagueInvitation.IsResultDue, _ => StarLeagueInvitation.ShowResult()),
        new("the race's start", TolvarRaceHelper.IsStartDue, _ => TolvarRaceHelper.ShowInLobby()),
        new("the season pass's next season", () => PremiumPassManager.HasSeasonChanged, _ => PremiumPassManager.ProcessEndAndLoadNewSeason()),
        new("PremiumPassAlarmPopup", () => PremiumPassManager.CanShowAlarmPopup, _ => PremiumPassManager.TellStart()),
        new("GoldenCupPopup, the final result", GoldenCupInvitation.IsResultDue, GoldenCupInvitation.ShowResult),
        new("GoldenCupAlarmPopup", GoldenCupInvitation.IsStartDue, GoldenCupInvitation.Invite),
        new("EventOfferPopup", () => MainPage.IsVisitedPlayPage && OfferPopup.IsTime && EventManager.CanShowEventOfferPopup(),
            _ => EventOfferPopup.Open(How.EVENT_EXPOSURE)),
        new("StarterKitPopup", () => MainPage.IsVisitedPlayPage && OfferPopup.IsTime && StarterKitManager.CanShowPopup(),
            _ => StarterKitPopup.Open(How.EVENT_EXPOSURE)),
        new("WeekendSalePopup", () => MainPage.IsVisitedPlayPage && OfferPopup.IsTime && WeekendSaleManager.CanShowPopup(),
            _ => WeekendSalePopup.Open(How.EVENT_EXPOSURE)),
        new("PiggyBankPopup", () => OfferPopup.IsTime && PiggyBankManager.IsLeavePlayPageCheck(), _ => PiggyBankPopup.Open(How.EVENT_EXPOSURE)),
        new("BallSkinBundlePopup", () => OfferPopup.IsTime && BallSkinBundlePopup.CanShowPopup(),
            _ => BallSkinBundlePopup.Open(How.EVENT_EXPOSURE)),
        new("MissionTutorialPopup", () => MissionPopup.IsToExplain, _ => MissionPopup.Explain()),
        new("DatasyncPopup", static () => DatasyncPopup.CanShowPopup, static _ => DatasyncPopup.Open()),
        new("TeamTabTutorialPopup", TeamManager.CanShowTutorial, _ => TeamTabTutorialPopup.Open()),
    ];

    /// Takes the place of all else.
    const string GoldenCup = "goldencup_start";

    /// Other pages send the player here for these, before all else.
    static readonly LobbyStep[] reasons =
    [
        new("starleague", null, StarLeagueInvitation.Join),
        new(GoldenCup, GoldenCupInvitation.IsStartDue, GoldenCupInvitation.Invite),
        new("goldencup_1level", null, GoldenCupInvitation.ShowFirstTrophy),
        new("adventureevent", null, _ => AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.CLEAR_02)),
        new("premiumpass", () => PremiumPassManager.CanParticipate, _ => PremiumPassManager.OpenPopup()),
    ];

    bool isRunning, isToRun;
    string? reason;

    /// One at a time: for who comes again while it runs, it begins anew when it has ended.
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
        if (Array.Find(reasons, step => step.Name == reason) is { } first) await Take(first);
        if (reason == GoldenCup) return;
        foreach (var step in lines ?? all)
        {
            await Take(step);
            if (!home.IsInView) return;
        }
        home.Refresh();
    }

    /// It may have brought the player further. He may be in a level by now.
    static async Task WaitForInitLogin(TabMainPageHome home)
    {
        await After.Until(static () => LoadingHandler.IsInitSyncComplete);
        if (home.IsInView) home.Refresh();
    }

    /// The player may have opened something himself; what follows it comes a frame later.
    static async Task Quiet()
    {
        while (IsBusy())
        {
            await After.Until(static () => !IsBusy());
            await After.Frame();
        }

        static bool IsBusy() => PopupManager.CurrentPopup != null || PopupManager.IsChanging || PageManager.IsChanging;
    }

    /// One that fails leaves the others alone.
    async Task Take(LobbyStep step)
    {
        if (step.Show == null) return;
        await Quiet();
        if (!home.IsInView) return;
        try
        {
            if (step.IsDue?.Invoke() == false) return;
            await step.Show(home);
            home.ArrangeIcons();
        }
        catch (Exception e)
        {
            Debugger.Error($"The lobby goes on without {step.Name}", e);
        }
    }
}
