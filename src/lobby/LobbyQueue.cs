namespace Zephra;

/// <summary>
/// Shows the popups that are due when the player comes into the lobby, one after the other, in the order of the table below. Ends when the
/// player leaves the lobby.
/// </summary>
public sealed class LobbyQueue(TabMainPageHome home, IReadOnlyList<LobbyStep>? steps = null)
{
    /// <summary>The pause between two popups.</summary>
    const float PauseSeconds = 0.1f;

    /// <summary>How long to wait for the services' answers about the player's contests.</summary>
    const float TimeoutSeconds = 3;

    static readonly LobbyStep[] all =
    [
        new("first sync", Always, _ => WaitForInitLogin()),
        new("lost account", () => LostAccount.IsToTell, _ => LostAccount.Tell()),
        new("new version", StoreUpdateChecker.IsNeedUpdate, _ => StoreUpdateChecker.Offer()),
        new("gifts", () => CustomYulfenHelper.HasItems, _ => CustomYulfenHelper.ShowDefaultReceiveItemsPopup()),
        new("new levels", UpdatePopup.CheckUpdatePopup, _ => UpdatePopup.Open()),
        new("welcome back", WelcomeBackManager.CanGetReward, _ => WelcomebackPopup.Open()),
        new("message", () => ControlCenter.MessageList.Count > 0, _ => ControlCenter.ShowPushPopup()),
        new("daily reward", Daily7RewardManager.CanGetDailyReward, _ => Daily7RewardPopup.Open()),
        new("weekend's chests", () => CustomAdventureManager.LeftChests.Any(), _ => CustomAdventureManager.ShowLeftChests()),
        new("weekend's end", CustomAdventureManager.IsShowEndPopup, _ => CustomAdventureManager.TellEnd()),
        new("weekend's start", CustomAdventureManager.CanShowStartPopup, StopIf: _ => CustomAdventureManager.Invite()),
        new("holiday", Always, StopIf: _ => EventManager.ProcessEventLevelAndCheckLeavePage()),
        new("race's result", TolvarRaceHelper.IsResultDue, _ => TolvarRaceHelper.ShowInLobby()),
        new("star league", () => StarLeagueManager.CanShowPopup, StopIf: StarLeagueInvitation.Invite),
        new("star league's result", StarLeagueInvitation.IsResultDue, _ => StarLeagueInvitation.ShowResult()),
        new("race", TolvarRaceHelper.IsStartDue, _ => TolvarRaceHelper.ShowInLobby()),
        new("season's end", () => PremiumPassManager.HasSeasonChanged,
            _ => PremiumPassManager.ProcessEndAndLoadNewSeason()),
        new("season's start", () => PremiumPassManager.CanShowAlarmPopup, _ => PremiumPassManager.TellStart()),
        new("golden cup's result", () => GoldenCupInvitation.IsResultDue() && GlobalNetworkChecker.IsReachable,
            StopIf: _ => GoldenCupInvitation.ShowResult()),
        new("golden cup", Always, StopIf: home => home.CanGoldenCupStartPopupFlowAndCheckLeavePage()),
        new("holiday offer", () => EventManager.CanShowEventOfferPopup() && MainPage.IsVisitedPlayPage,
            _ => EventOfferPopup.Open(How.EVENT_EXPOSURE)),
        new("starter kit", () => StarterKitManager.CanShowPopup() && MainPage.IsVisitedPlayPage,
            _ => StarterKitPopup.Open(How.EVENT_EXPOSURE)),
        new("weekend sale", () => WeekendSaleManager.CanShowPopup() && MainPage.IsVisitedPlayPage,
            _ => WeekendSalePopup.Open(How.EVENT_EXPOSURE)),
        new("piggy bank", PiggyBankManager.IsLeavePlayPageCheck, _ => PiggyBankPopup.Open(How.EVENT_EXPOSURE)),
        new("all balls", BallSkinBundlePopup.CanShowPopup, _ => BallSkinBundlePopup.Open(How.EVENT_EXPOSURE)),
        new("missions", () => MissionPopup.IsToExplain, _ => MissionPopup.Explain()),
        new("saved game", () => DatasyncPopup.CanShowPopup, _ => DatasyncPopup.Open()),
        new("teams", TeamManager.CanShowTutorial, home => TeamTabTutorialPopup.Open(home.ParentTabSwiper)),
    ];

    bool isRunning, isToRun;
    string? reason;

    static bool Always() => true;

    /// <summary>
    /// Shows all popups that are due. If the queue is running already, it begins anew after the current popup. If another page has sent the
    /// player here for a reason, the popup for this reason comes first.
    /// </summary>
    public async Task Run(string? reason = null)
    {
        (this.reason, isToRun) = (reason, true);
        if (isRunning) return;
        isRunning = true;
        try
        {
            while (isToRun)
            {
                isToRun = false;
                await ShowPopupFlowAsync(this.reason);
            }
        }
        finally
        {
            isRunning = false;
        }
    }

    async Task ShowPopupFlowAsync(string? reason)
    {
        await After.FrameIfBusy(); // draw the lobby first
        EventCalendar.Update();
        if (reason != null && await Take(new(reason, Always, StopIf: home => home.ShowReason(reason)))) return;
        foreach (var step in steps ?? all)
            if (await Take(step)) return;
        home.Refresh();
    }

    /// <summary>
    /// Shows a step if it's due. Returns true if the queue has to stop. If a step fails, the queue goes on with the next one.
    /// </summary>
    async Task<bool> Take(LobbyStep step)
    {
        await WaitForPlayer();
        if (!home.IsInView) return true;
        bool isStopped = false;
        await Guard.Try(async () =>
        {
            if (!step.IsDue()) return;
            if (step.Show != null) await step.Show(home);
            if (step.StopIf != null) isStopped = await step.StopIf(home);
            home.ArrangeIcons();
        }, step.Name);
        return isStopped || isToRun || !home.IsInView;
    }

    /// <summary>
    /// Waits until no popup is open, since players may have opened one themselves, and until the save has been chosen. The pause leaves
    /// time for a level or page that the popup opens some frames later.
    /// </summary>
    static async Task WaitForPlayer()
    {
        while (IsBusy())
        {
            await After.Until(() => !IsBusy());
            await After.Seconds(PauseSeconds);
        }

        static bool IsBusy() => PopupManager.CurrentPopup != null || PopupManager.IsChanging || PageManager.IsChanging
            || MirraneHelper.IsChoiceDue;
    }

    /// <summary>Waits for the first log-in and sync, and for the player's contests.</summary>
    static async Task WaitForInitLogin()
    {
        await After.Until(() => LoadingHandler.IsInitSyncComplete);
        Debugger.Verbose("Complete Wait For Init Sync Complete");
        await Task.WhenAll(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: TolvarHelper.IsRacing),
            GoldenCupManager.CheckTableInfo(),
            StarLeagueManager.IsEnterRanking ? FirebaseRanking.CheckRanking() : Task.CompletedTask).InTime(TimeoutSeconds);
    }
}
