namespace Zephra;

/// What the player does after a result: the next level, the same one again, or another page.
public sealed partial class PlayPage
{
    void HandleResultPopup(object? result)
    {
        switch (result)
        {
            case "close" or "season_event" or "season_event_complete":
                PageManager.Change(FromPageName, "main");
                break;
            case "premiumpass" or "starleague":
                PageManager.Change(FromPageName, result);
                break;
            case "adventureevent":
                PageManager.Change("AdventureEventPage");
                break;
            case "next" when Level.index + 1 == pack?.levelRecords.Count:
                PageManager.Change(FromPageName, "goldencup_start");
                break;
            default:
                ShowReadyPopup(isRestart: result is not "next").Forget();
                break;
        }
    }

    async Task ShowReadyPopup(bool isRestart)
    {
        SetNextGameData(isRestart ? Level : FindNextLevel(), MainPage.gameMode);
        if (await PopupManager.ShowAsync(nameof(ReadyPopup), new ReadyPopup.Param(Level, MainPage.gameMode)) is true) StartGame();
        else PageManager.Change(FromPageName, "main");
    }

    LevelData FindNextLevel() => pack![Math.Min(Level.index + 1, pack.levelRecords.Count - 1)];
}
