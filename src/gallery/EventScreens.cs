/*
 * Builds the gallery's pictures of the holiday events and the weekend adventure. `All` holds named
 * functions, and each runs only when its screen is built. The small factories below first put the
 * player in a known state with `Begin` or `BeginWeekend`, then open one page or popup and let the
 * stage run for a while. Clock, wallet and progress are global, so the set-up has to come before
 * anything that reads them is opened.
 */
namespace Zephra;

/// <summary>Gallery screens of the weekend adventure and the holidays.</summary>
static class EventScreens
{
    public static readonly DateTime Christmas = new(2026, 12, 20, 12, 0, 0, DateTimeKind.Utc);

    static readonly DateTime saturday = new(2026, 5, 9, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>All holidays. The gallery has the page, a result, a reward, the offer and the invitation of each.</summary>
    static readonly EVENT_TYPE[] holidays = [.. Enum.GetValues<EVENT_TYPE>().Where(type => type != EVENT_TYPE.NONE)];

    /// <summary>
    /// Must stay below `holidays`: static fields are initialized in the order of the text, and the
    /// spreads go through `holidays` at once.
    /// </summary>
    public static readonly GalleryScreen[] All =
    [
        .. holidays.Select(type => Page($"event-{type}", type)),
        .. holidays.Select(type => Result($"eventresult-{type}", type, new(6, true, 3))),
        Result("eventresult-two-stars", EVENT_TYPE.VALENTINE, new(2, true, 2, IsAlreadyClear: true)),
        Result("eventresult-lost", EVENT_TYPE.CHRISTMAS, new(11, false, 0), coins: 64),
        .. holidays.Select(type => Reward($"eventreward-{type}", type, 1)),
        Reward("eventreward-four", EVENT_TYPE.CHRISTMAS, 2),
        new("eventoffer-shop", stage =>
        {
            Begin(EVENT_TYPE.HALLOWEEN);
            Gallery.Popup(stage, () => StorePopup.Open());
            stage.Tap("btnMore");
            stage.Seconds(1);
        }),
        .. holidays.Select(type => Offer($"eventoffer-{type}", type)),
        .. holidays.Select(type => Notice($"eventnotice-{type}", type, EVENT_POPUP_TYPE.PLAY)),
        Notice("eventnotice-clear", EVENT_TYPE.SUMMER, EVENT_POPUP_TYPE.CLEAR),
        Notice("eventnotice-end", EVENT_TYPE.CHRISTMAS, EVENT_POPUP_TYPE.END),
        Weekend("weekend", clears: 0),
        Weekend("weekend-second", clears: 5),
        Weekend("weekend-walk", clears: 1, seconds: 1.6),
        Weekend("weekend-chest", clears: 3, seconds: 9),
        Notice("weekendpopups-start", ADVENTUREEVENT_POPUP_TYPE.START),
        Notice("weekendpopups-stage", ADVENTUREEVENT_POPUP_TYPE.CLEAR_01),
        Notice("weekendpopups-clear", ADVENTUREEVENT_POPUP_TYPE.CLEAR_02),
        Notice("weekendpopups-end", ADVENTUREEVENT_POPUP_TYPE.END, daysLater: 2),
        Notice("weekendpopups-end-late", ADVENTUREEVENT_POPUP_TYPE.END),
        GalleryScreen.Popup("weekendpopups-chest", () => AdventureEventPopup.OpenChest(CustomAdventureManager.Stages[0])),
        WeekendResult("weekendpopups-won", clears: 1, isClear: true, stars: 3),
        WeekendResult("weekendpopups-lost", clears: 6, isClear: false),
    ];

    /// <summary>
    /// Puts the player in the middle of a holiday. Levels 0 to `cleared` - 1 count as won, so with
    /// 6 the next one has index 6. `Take` accepts a number beyond the last level. The type must
    /// have an event, or the first use of `info` throws.
    /// </summary>
    static EventInfo Begin(EVENT_TYPE type, int cleared = 6, int coins = 1250)
    {
        var info = EventManager.GetEvent(type)!;
        // Four and a half days after the start of the 2027 event. `SetLastEventType` has to run
        // after the clock has moved.
        ServerTime.Instance.Set(info.StartIn(2027).AddDays(4).AddHours(12));
        Root.Data.gameData.record.currentLevelIndex = 60;
        Wallet.LoadFromJson($"""["coin", {coins}]""");
        EventManager.SetLastEventType();
        foreach (var level in info.Levels.levelRecords.Take(cleared)) level.record.isClear = true;
        // Dates the last purchase to the start of the event in 2026, about a year before the clock
        // set above.
        PurchaseManager.lastPurchase.Value = info.StartIn(2026);
        return info;
    }

    /// <summary>
    /// The names contain enum members in capitals, and `Gallery.Find` compares exactly, so they are
    /// stored in lower case.
    /// </summary>
    static GalleryScreen Page(string name, EVENT_TYPE type) => new(name.ToLowerInvariant(), stage =>
    {
        Begin(type);
        new SceneObject("scene") { new PageParent(), new EventLevelPage().Owner }.SetParent(null);
        PageManager.Change(nameof(EventLevelPage));
        stage.Seconds(1);
    });

    static GalleryScreen Result(string name, EVENT_TYPE type, LevelEnd level, int coins = 1250) => new(name.ToLowerInvariant(), stage =>
    {
        // The index of the level just played is also the number cleared before it: index 11 leaves
        // levels 0 to 10 won and 11 open.
        var info = Begin(type, level.LevelIndex, coins);
        Gallery.Popup(stage, () => EventResultPopup.Open(info, level), 4);
    });

    static GalleryScreen Reward(string name, EVENT_TYPE type, int rewardIndex) => new(name.ToLowerInvariant(), stage =>
    {
        var info = Begin(type);
        Gallery.Popup(stage, () => EventRewardPopup.Open(info, rewardIndex), 4);
    });

    static GalleryScreen Offer(string name, EVENT_TYPE type) => new(name.ToLowerInvariant(), stage =>
    {
        Begin(type);
        Gallery.Popup(stage, () => EventOfferPopup.Open());
    });

    static GalleryScreen Notice(string name, EVENT_TYPE type, EVENT_POPUP_TYPE notice) => new(name.ToLowerInvariant(), stage =>
    {
        Begin(type);
        Gallery.Popup(stage, () => EventAlarmPopup.Open(notice));
    });

    /// <summary>
    /// Sets up the weekend adventure for a player who has cleared this number of levels, and opened the chests before them.
    /// </summary>
    static void BeginWeekend(int clears)
    {
        // Comes before `CheckDate` and `EnterEvent`, so that both run on the Saturday and not at a
        // time left by another screen.
        ServerTime.Instance.Set(saturday);
        Root.Data.gameData.record.currentLevelIndex = 60;
        Wallet.LoadFromJson("""["coin", 1250]""");
        CustomAdventureManager.Instance.CheckDate();
        CustomAdventureManager.EnterEvent();
        for (int i = 0; i < clears; i++)
        {
            // The loop ends on a win, so the last win is still unacknowledged and its chest
            // unopened. `Weekend` depends on this.
            CustomAdventureManager.OpenChest();
            CustomAdventureManager.Acknowledge();
            CustomAdventureManager.SetResult(isClear: true);
        }
    }

    static GalleryScreen Weekend(string name, int clears, double seconds = 0) => new(name, stage =>
    {
        BeginWeekend(clears);
        // Without extra time the last win is acknowledged before the page appears. With extra time
        // it stays new, and the page runs that much longer than the usual second: 1.6 makes 2.6.
        if (seconds == 0) CustomAdventureManager.Acknowledge();
        new SceneObject("scene") { new PageParent(), new AdventureEventPage().Owner }.SetParent(null);
        PageManager.Change(nameof(AdventureEventPage));
        stage.Seconds(1 + seconds);
    });

    static GalleryScreen Notice(string name, ADVENTUREEVENT_POPUP_TYPE type, int daysLater = 0) => new(name, stage =>
    {
        BeginWeekend(clears: 0);
        // The player enters on Saturday, and only then does the clock move: 2 days later is Monday
        // noon. Moved earlier, it would be set back by `BeginWeekend`.
        ServerTime.Instance.Set(saturday.AddDays(daysLater));
        Gallery.Popup(stage, () => AdventureEventPopup.Open(type));
    });

    static GalleryScreen WeekendResult(string name, int clears, bool isClear, int stars = 0) => new(name, stage =>
    {
        BeginWeekend(clears);
        CustomAdventureManager.SetResult(isClear);
        Gallery.Popup(stage, () => AdventureEventResultPopup.Open(isClear, stars), 5);
    });
}
