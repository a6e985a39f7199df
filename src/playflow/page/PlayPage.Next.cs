namespace Zephra;

/// What the player does after a result: the next level, the same one again, or another page.
public sealed partial class PlayPage
{
    /// There may be an advertisement first.
    void CheckAd(object? result) => ShowInterstitial("clear", () => HandleResultPopup(result));

    void HandleResultPopup(object? result)
    {
        coinBar.Init();
        if (MainPage.gameMode == GAME_MODE.GOLDENCUP && GoldenCupManager.GetCurrentRoundIndex() == 1)
            PageManager.Change("GoldenCupPage", "goldencup_1level");
        else if (MainPage.gameMode == GAME_MODE.GOLDENCUP && GoldenCupManager.IsFinished) PageManager.Change("GoldenCupPage");
        else if (result is "close" or "season_event" or "season_event_complete") PageManager.Change(FromPageName, "main");
        else if (result is "premiumpass" or "starleague") PageManager.Change(FromPageName, result);
        else if (result is "adventureevent") PageManager.Change("AdventureEventPage");
        else if (result is not "next") ShowReadyPopup(isRestart: true).Forget();
        else if (!LeaveAfterLastLevel()) ShowReadyPopup(isRestart: false).Forget();
    }

    /// False where the pack has another level.
    bool LeaveAfterLastLevel()
    {
        bool isNormal = MainPage.gameMode == GAME_MODE.NORMAL;
        if (!isNormal && !EventManager.IsEventGameMode(MainPage.gameMode) || Level.index + 1 != pack!.levelRecords.Count) return false;
        if (isNormal) PageManager.Change(FromPageName, fromPage == GAME_MODE.NORMAL ? "goldencup_start" : null);
        else PageManager.Change(nameof(EventLevelPage));
        return true;
    }

    /// The level and its mode are the current ones from now on, whatever the player answers.
    async Task ShowReadyPopup(bool isRestart)
    {
        if (MainPage.gameMode == GAME_MODE.CLASSIC)
        {
            SetNextGameData(ClassicMode.Instance.GenerateLevelData(), GAME_MODE.CLASSIC);
            StartGame();
            return;
        }
        if (!isRestart) SetNextGameData(FindNextLevel(), GetNextGameMode());
        if (await ReadyPopup.Open(Level, MainPage.gameMode))
        {
            ReadyBoosterManager.UseReadyBooster();
            OnUpdateCoin();
            StartGame();
        }
        else PageManager.Change(FromPageName, "main");
    }

    // ---- The next level ----

    /// The last level follows itself.
    LevelData FindNextLevel() => MainPage.gameMode switch
    {
        GAME_MODE.NORMAL when NeedToSwitchGameMode() => ExtremeLevelManager.GetExtremeLevelData()!,
        GAME_MODE.EXTREMELEVEL when NeedToSwitchGameMode() => Root.Data.PlayersLevel,
        GAME_MODE.EXTREMELEVEL => ExtremeLevelManager.GetExtremeLevelData()!,
        GAME_MODE.GOLDENCUP => GoldenCupManager.GetCurrentLevelData()!,
        _ => pack![Math.Min(Level.index + 1, pack.levelRecords.Count - 1)],
    };

    /// Extreme levels come between the main ones.
    static GAME_MODE GetNextGameMode() => MainPage.gameMode is not (GAME_MODE.NORMAL or GAME_MODE.EXTREMELEVEL) ? MainPage.gameMode
        : ExtremeLevelManager.IsExtremeLevel ? GAME_MODE.EXTREMELEVEL
        : GAME_MODE.NORMAL;

    static bool NeedToSwitchGameMode() => GetNextGameMode() != MainPage.gameMode;
}
