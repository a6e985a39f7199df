namespace Zephra;

/// What comes and goes with the calendar.
static class EventScreens
{
    public static readonly DateTime Christmas = new(2026, 12, 20, 12, 0, 0, DateTimeKind.Utc);

    static readonly DateTime saturday = new(2026, 5, 9, 12, 0, 0, DateTimeKind.Utc);

    public static readonly GalleryScreen[] All =
    [
        Weekend("weekend", clears: 0),
        Weekend("weekend-second", clears: 5),
        Weekend("weekend-walk", clears: 1, seconds: 1.6),
        Weekend("weekend-chest", clears: 3, seconds: 9),
        Notice("weekendpopups-start", ADVENTUREEVENT_POPUP_TYPE.START),
        Notice("weekendpopups-stage", ADVENTUREEVENT_POPUP_TYPE.CLEAR_01),
        Notice("weekendpopups-clear", ADVENTUREEVENT_POPUP_TYPE.CLEAR_02),
        Notice("weekendpopups-end", ADVENTUREEVENT_POPUP_TYPE.END),
        WeekendResult("weekendpopups-won", clears: 1, isClear: true, stars: 3),
        WeekendResult("weekendpopups-lost", clears: 6, isClear: false),
    ];

    /// For a player who may take part, on a Saturday, with so many levels cleared and all chests before them opened.
    static void BeginWeekend(int clears)
    {
        ServerTime.Instance.Set(saturday);
        Root.Data.gameData.record.currentLevelIndex = 60;
        Wallet.LoadFromJson("""["coin", 1250]""");
        CustomAdventureManager.Init();
        CustomAdventureManager.EnterEvent();
        for (int i = 0; i < clears; i++)
        {
            CustomAdventureManager.OpenChest();
            CustomAdventureManager.Acknowledge();
            Play(isClear: true);
        }
    }

    static void Play(bool isClear)
    {
        CustomAdventureManager.StartLevel();
        CustomAdventureManager.SetResult(isClear);
    }

    static GalleryScreen Weekend(string name, int clears, double seconds = 0) => new(name, stage =>
    {
        BeginWeekend(clears);
        if (seconds == 0) CustomAdventureManager.Acknowledge();
        new SceneObject("scene") { new PageParent(), new AdventureEventPage().Owner }.SetParent(null);
        PageManager.Change(nameof(AdventureEventPage));
        stage.Seconds(1 + seconds);
    });

    static GalleryScreen Notice(string name, ADVENTUREEVENT_POPUP_TYPE type) => new(name, stage =>
    {
        BeginWeekend(clears: 0);
        Gallery.Popup(stage, () => AdventureEventPopup.Open(type));
    });

    static GalleryScreen WeekendResult(string name, int clears, bool isClear, int stars = 0) => new(name, stage =>
    {
        BeginWeekend(clears);
        Play(isClear);
        Gallery.Popup(stage, () => AdventureEventResultPopup.Open(isClear, stars), 5);
    });
}
