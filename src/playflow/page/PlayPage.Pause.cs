namespace Zephra;

/// <summary>The pause: the board stands still until the player goes on, restarts the level or leaves it.</summary>
public sealed partial class PlayPage
{
    bool isQuitting;

    /// <summary>Whether the level is over: its result has come, or the player has given it up.</summary>
    bool isOver;

    bool IsTutorialShown => game.tutorialHandler is { IsTutorial: true, IsHide: false };

    /// <summary>Whether the level is neither over nor won.</summary>
    public bool IsOngoing => !isOver && !game.IsWon;

    // ---- Reasons for a pause ----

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
        // If the game itself has opened something outside of its window, such as a browser, the level just goes on afterwards.
        if (isPause && PlatformContext.recoverPoint == null) PauseWhenSettled().Forget();
    }

    /// <summary>
    /// Pauses the level when the window is minimised. Waits until no popup or page is opening or closing: only after that it's known
    /// whether the level goes on.
    /// </summary>
    async Task PauseWhenSettled()
    {
        await After.Until(() => !PopupManager.IsChanging && !PageManager.IsChanging);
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

    // ---- Closing the window ----

    /// <summary>
    /// Whether the window may close at once. The player is asked first if something would be lost by quitting: volleys, a helper or a
    /// booster, or even more than the level, such as medals. In a minimised window the question wouldn't be seen, so it isn't asked.
    /// Closing the window again while the question is open means yes.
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

    /// <summary>Gives up the level when the game ends, unless it's already won and only its balls still fly.</summary>
    void OnQuit()
    {
        game.EndIfDecided();
        if (IsOngoing) GameMode.Current.OnGivenUp();
    }

    // ---- The player's answers ----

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

    /// <summary>
    /// Asks whether the player gives up the level. Meanwhile, the rockets of a firecracker may win it: then it's cleared, whatever the
    /// answer.
    /// </summary>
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
            LogCancel();
            ShowReadyPopup(isRestart: true).Forget();
        });
    }

    /// <summary>Asks whether the player leaves the level. An ad may come whatever the answer.</summary>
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

    void LogCancel()
    {
        if (!mode.IsForReal) return;
        Guard.Try(FirebaseData.Send);
        Guard.Try(() => PlayLogger.EndStageEvent(WinInfo.CANCEL, 0, Level));
    }

    /// <summary>Shows an ad, or goes on at once if there's none now.</summary>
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
