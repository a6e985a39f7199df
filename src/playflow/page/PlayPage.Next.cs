namespace Zephra;

/// <summary>What the player does after a result: the next level, the same one again, or another page.</summary>
public sealed partial class PlayPage
{
    /// <summary>There may be an advertisement first.</summary>
    void CheckAd(string? choice) => ShowInterstitial("clear", () => HandleResultPopup(choice));

    void HandleResultPopup(string? choice)
    {
        coinBar.Init();
        if (GameMode.Current.GetWayOut(choice, Level, GameMode.Of(fromPage)) is var (page, param)) PageManager.Change(page, param);
        else ShowReadyPopup(isRestart: choice is not "next").Forget();
    }

    /// <summary>The level and its mode are the current ones from now on, whatever the player answers.</summary>
    async Task ShowReadyPopup(bool isRestart)
    {
        var mode = GameMode.Current;
        (LevelData Level, GAME_MODE Mode) next = isRestart && !mode.IsEndless ? (mode.GetAgain(Level), mode.Id) : mode.GetNext(Level);
        SetNextGameData(next.Level, next.Mode);
        if (mode.IsEndless) StartGame();
        else if (await ReadyPopup.Open(Level, MainPage.gameMode))
        {
            ReadyBoosterManager.UseReadyBooster();
            StartGame();
        }
        else
        {
            var (page, param) = GameMode.Current.GetWayBack(GameMode.Of(fromPage));
            PageManager.Change(page, param);
        }
    }
}
