namespace Zephra;

/// <summary>The way from the popup after a level to the next level, to the same one again, or to another page.</summary>
public sealed partial class PlayPage
{
    /// <summary>Shows an ad if one is due, and then goes where the player has chosen.</summary>
    void CheckAd(string? choice) => ShowInterstitial("clear", () => HandleResultPopup(choice));

    void HandleResultPopup(string? choice)
    {
        coinBar.Init();
        if (mode.GetWayOut(choice, Level) is var (page, param)) PageManager.Change(page, param);
        else ShowReadyPopup(isRestart: choice is not WayOn.Next).Forget();
    }

    /// <summary>
    /// Opens the popup before the next level. That level and its mode become the current ones, whatever the player answers.
    /// </summary>
    async Task ShowReadyPopup(bool isRestart)
    {
        var (level, next) = isRestart && !mode.IsEndless ? (mode.GetAgain(Level), mode) : mode.GetNext(Level);
        SetNextGameData(level, next);
        if (!mode.HasReadyPopup) StartGame();
        else if (await ReadyPopup.OpenAndPay(Level, mode) is { } start) StartGame(start);
        else if (!IsDestroyed)
        {
            var (page, param) = mode.WayBack;
            PageManager.Change(page, param);
        }
    }
}
