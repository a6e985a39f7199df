namespace Zephra;

/// <summary>How the player stops: the board stands still until he goes on, begins anew or leaves.</summary>
public sealed partial class PlayPage
{
    bool isQuitting;

    /// <summary>The player has its result, or has given it up.</summary>
    bool isOver;

    bool IsTutorialShown => game.tutorialHandler is { IsTutorial: true, IsHide: false };

    /// <summary>The level can still be won.</summary>
    public bool IsOngoing => !isOver && !game.IsWon;

    // ---- Who asks for a pause ----

    void OnClickPuase()
    {
        if (IsTutorialShown || !IsOngoing) return;
        KzSoundHelper.Play("btn");
        Pause();
    }

    public override void OnEscape()
    {
        if (PageManager.IsChanging || PopupManager.CurrentPopup != null) return;
        if (IsTutorialShown) game.tutorialHandler.OnEscape();
        else if (IsOngoing) Pause();
    }

    void OnApplicationPause(bool isPause)
    {
        if (isPause && PlatformContext.recoverPoint == null) PauseWhenSettled().Forget();
    }

    /// <summary>While popups or pages come and go nobody knows yet whether the level goes on. An advertisement goes on by itself.</summary>
    async Task PauseWhenSettled()
    {
        await After.Until(static () => !PopupManager.IsChanging && !PageManager.IsChanging);
        if (PageManager.CurrentPage != this || PopupManager.CurrentPopup != null || ScreenLock.IsLock || !IsOngoing || IsTutorialShown)
            return;
        Guard.Try(() => PlayLogger.SavePauseLog(Level));
        Pause();
    }

    void Pause()
    {
        if (!PlaySettingPopup.CanOpen) return;
        game.OnPauseGame();
        ShowPlaySettingPopup().Forget();
    }

    // ---- Who closes the window ----

    /// <summary>
    /// The player is told what quitting costs once he has shot, or has taken something along or used it. Nobody sees the question in a
    /// minimised window, and closing the window again, over the question, means yes.
    /// </summary>
    bool MayQuit()
    {
        bool isCostly = game.Play.turnCount > 0 || game.Play.isItemUsed || game.Play.Boosters.Length > 0 || mode.CostsMoreThanLevel;
        if (isQuitting || !IsOngoing || !isCostly || App.IsPaused || PopupManager.CurrentPopup is QuitPopup) return true;
        AskToQuit().Forget();
        return false;
    }

    async Task AskToQuit()
    {
        game.OnPauseGame();
        isQuitting = await QuitPopup.Open(QuitPopup.Level);
        if (isQuitting) App.Quit();
        if (!App.IsQuitting) game.OnResumeGame();
    }

    /// <summary>Ending the game in a level gives that level up, unless it's won and only its balls still fly.</summary>
    void OnQuit()
    {
        game.EndIfDecided();
        if (IsOngoing) GameMode.Current.OnGivenUp();
    }

    // ---- What he answers ----

    async Task ShowPlaySettingPopup()
    {
        switch (await PlaySettingPopup.Open())
        {
            case PlaySettingPopup.KeepPlaying:
                ShowInterstitial("keepplay", game.OnResumeGame);
                break;
            case PlaySettingPopup.Home:
                await AskToGoHome();
                break;
            case PlaySettingPopup.Restart:
                await AskToRestart();
                break;
            case PlaySettingPopup.HowToPlay:
                await HowToPlayPopup.Open();
                game.OnResumeGame();
                break;
            default:
                game.OnResumeGame();
                break;
        }
    }

    /// <summary>Firecrackers fly on below the menu, and may win the level meanwhile: then it goes on to its result.</summary>
    async Task<bool> GivesUp(string what) => IsOngoing && await QuitPopup.Open(what) && IsOngoing;

    async Task AskToRestart()
    {
        if (!await GivesUp(QuitPopup.Restart))
        {
            game.OnResumeGame();
            return;
        }
        ShowInterstitial("restart", () =>
        {
            GiveUp();
            TellCancel();
            ShowReadyPopup(isRestart: true).Forget();
        });
    }

    /// <summary>An advertisement may come whatever he answers.</summary>
    async Task AskToGoHome()
    {
        bool isLeaving = await GivesUp(QuitPopup.Level);
        ShowInterstitial("home", () =>
        {
            if (!isLeaving)
            {
                game.OnResumeGame();
                return;
            }
            GiveUp();
            var (page, param) = mode.WayHome;
            PageManager.Change(page, param);
        });
    }

    void GiveUp()
    {
        isOver = true;
        mode.OnGivenUp();
        Root.Data.ResetTrialBall();
        Guard.Try(() => GoldenCupManager.SendLogLevelClear(WinInfo.CANCEL));
    }

    void TellCancel()
    {
        if (!mode.IsForReal) return;
        Guard.Try(FirebaseData.Send);
        Guard.Try(() => PlayLogger.EndStageEvent(WinInfo.CANCEL, 0, Level));
    }

    /// <summary>Goes on at once where there's no advertisement now.</summary>
    void ShowInterstitial(string zone, Action onClose)
    {
        if (!mode.IsForReal || !AdManager.IsPossibleToShowInterstitial(zone, isEnter: false))
        {
            onClose();
            return;
        }
        Director.interstitialCount++;
        AdManager.ShowInterstitial(zone, isEnter: false, _ =>
        {
            Guard.Try(ConnectionStepLogHelper.SendFirstInterstitial);
            onClose();
        });
    }
}
