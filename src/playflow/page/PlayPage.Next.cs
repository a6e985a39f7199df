namespace Zephra;

/// <summary>What the player does after a result: the next level, the same one again, or another page.</summary>
public sealed partial class PlayPage
{
    /// <summary>There may be an advertisement first.</summary>
    void CheckAd(string? choice) => ShowInterstitial("clear", () => HandleResultPopup(choice));

    void HandleResultPopup(string? choice)
    {
        coinBar.Init();
        if (mode.GetWayOut(choice, Level) is var (page, param)) PageManager.Change(page, param);
        else ShowReadyPopup(isRestart: choice is not WayOn.Next).Forget();
    }

    /// <summary>The level and its mode are the current ones from now on, whatever the player answers.</summary>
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
