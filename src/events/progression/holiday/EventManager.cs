namespace Zephra;

/// <summary>The holidays: which one runs now, and how far the player is in its levels.</summary>
public static partial class EventManager
{
    /// <summary>The year to which the saved progress in the events belongs: cleared levels and rewards.</summary>
    static readonly Kept<int> lastYear = new("LAST_EVENT_YEAR");

    /// <summary>
    /// For each year, the stars that the player has won in the levels of each event. Those of the present year are saved with the levels.
    /// </summary>
    static readonly Kept<IReadOnlyDictionary<EVENT_TYPE, List<int>>> stars =
        new("EVENT_STARS", new Dictionary<EVENT_TYPE, List<int>>()) { Of = GetLastEventYear };

    static readonly Kept<bool> isAnnounced = new("EVENT_ALARM_") { Of = GetLastEventYear };

    /// <summary>The event whose levels the player has seen last.</summary>
    static readonly Kept<EVENT_TYPE> lastType = new("LAST_EVENT_TYPE", EVENT_TYPE.NONE);

    static DateTime Now => ServerTimeManager.Now;

    // ---- Running events ----

    /// <summary>The event that runs now; null if there's none. It must be found fast, as the sky needs it in every frame.</summary>
    public static EventInfo? Running
    {
        get
        {
            foreach (var info in EventInfos)
                if (info.IsActivated()) return info;
            return null;
        }
    }

    public static EVENT_TYPE GetEventType() => Running?.Type ?? EVENT_TYPE.NONE;

    /// <summary>Returns the event of a type. NONE means the event that runs now.</summary>
    public static EventInfo? GetEvent(EVENT_TYPE type) => type == EVENT_TYPE.NONE ? Running : GetEventByType(type);

    public static EventInfo? GetEventByType(EVENT_TYPE type) => Array.Find(EventInfos, info => info.Type == type);
    public static IReadOnlyList<EventInfo> GetEventInfos() => EventInfos;

    public static DateTime GetEndDate(EVENT_TYPE type) => GetEvent(type) is { } info ? info.EndIn(info.GetLastEventYear()) : Now;
    public static TimeSpan GetRemainDate() => Running == null ? default : GetEndDate(EVENT_TYPE.NONE) - Now;

    public static bool CanOpen() => Opening.Holidays.IsReached;

    /// <summary>
    /// Whether an event has levels for the player to clear. In a new year there are none until the player has got the rewards from last
    /// year's events.
    /// </summary>
    public static bool IsActivated() => CanOpen() && !IsYearOver && Running != null && !IsCompleteEventLevels(EVENT_TYPE.NONE);

    /// <summary>
    /// Returns the mode in which an event's levels are played. Modes and events have the same names, but different numbers.
    /// </summary>
    public static GAME_MODE GetGameMode(EVENT_TYPE type) => GetEventByType(type) != null ? Enum.Parse<GAME_MODE>($"{type}")
        : throw new InvalidOperationException($"{type} has no levels");

    public static bool IsEventGameMode(GAME_MODE mode) => GameMode.Of(mode) is HolidayMode;

    // ---- The player's progress ----

    public static PackData? GetEventLevels() => Running?.Levels;
    public static PackData? GetEventLevels(EVENT_TYPE type) => GetEventByType(type)?.Levels;

    /// <summary>Returns the index of the next level to play. If all are cleared it's the number of levels; -1 without an event.</summary>
    public static int GetCurrEventLevelIndex(EVENT_TYPE type) =>
        GetEventLevels(type)?.levelRecords.TakeWhile(level => level.record.isClear).Count() ?? -1;

    public static bool IsCompleteEventLevels(EVENT_TYPE type) => GetEvent(type)?.Levels.levelRecords[^1].record.isClear == true;

    // ---- Year after year ----

    /// <summary>The year for the events. January still belongs to the year before, since Christmas ends in it.</summary>
    static int CurrentYear => Now.Month == 1 ? Now.Year - 1 : Now.Year;

    /// <summary>Whether the saved progress belongs to another year. That may also be a later one, if the clock was wrong.</summary>
    static bool IsYearOver => GetLastEventYear() != CurrentYear;

    public static int GetLastEventYear() => lastYear.Value is > 0 and var year ? year : CurrentYear;
    public static void SetLastEventYear(int year) => lastYear.Value = year;

    /// <summary>
    /// Begins a new year if the last one is over. All events' levels are new then. Before that, the player gets the rewards that haven't
    /// been fetched yet, and the stars from the old year are saved.
    /// </summary>
    public static void Init()
    {
        if (!IsYearOver)
        {
            SetLastEventYear(CurrentYear);
            return;
        }
        foreach (var (info, rewardIndex) in WaitingRewards.ToArray()) GetReward(info, rewardIndex);
        CoinBar.DrawAllCoinInstantly();
        Preferences.Together(() =>
        {
            SaveStars();
            SetLastEventYear(CurrentYear); // from here on, `stars` holds the new year's stars
            LoadStars();
        });
    }

    static void SaveStars() => stars.Value = EventInfos.ToDictionary(info => info.Type, info => info.Levels.GetStars());

    /// <summary>
    /// Loads the stars of the new year. There are some if the player has already played in that year because of a wrong clock.
    /// </summary>
    static void LoadStars()
    {
        foreach (var info in EventInfos) info.Levels.SetStars(stars.Value.GetValueOrDefault(info.Type));
    }

    // ---- In the lobby ----

    /// <summary>
    /// Begins a new year, but only when the player has got all rewards of the last one and has been told that its last event is over.
    /// </summary>
    public static void Update()
    {
        if (lastYear.Value != CurrentYear && !WaitingRewards.Any() && EndedEvent == null) Init();
    }

    /// <summary>
    /// Shows the rewards that the player hasn't fetched yet, the last event's end and the next one's start. Returns whether the player is
    /// on the way to the event.
    /// </summary>
    public static async Task<bool> ProcessEventLevelAndCheckLeavePage()
    {
        foreach (var (info, rewardIndex) in WaitingRewards.ToArray()) await EventRewardPopup.Open(info, rewardIndex);
        if (IsShowEventEndPopup()) await TellEnd();
        Update();
        return CanShowAlarmPopup() && await Invite();
    }

    static async Task TellEnd()
    {
        int player = PlayerState.Version;
        await EventAlarmPopup.Open(EVENT_POPUP_TYPE.END);
        if (player == PlayerState.Version) ShowEventEndPopup();
    }

    /// <summary>Invites the player to the event that runs now. Returns whether they're on their way to it.</summary>
    public static async Task<bool> Invite()
    {
        var invited = Running!;
        ShowAlarm();
        bool isAccepted = await EventAlarmPopup.Open(EVENT_POPUP_TYPE.PLAY);
        if (!isAccepted || Running != invited) return false; // the invitation may have been open all night
        PageManager.Change(nameof(EventLevelPage));
        return true;
    }

    public static bool CanShowAlarmPopup() => IsActivated() && !isAnnounced[GetEventType()].Value;

    /// <summary>Saves that the player has been told of the event's start.</summary>
    public static void ShowAlarm()
    {
        if (Running != null) isAnnounced[GetEventType()].Value = true;
    }

    static EventInfo? LastEvent => GetEventByType(GetLastEventType());
    public static EVENT_TYPE GetLastEventType() => lastType.Value;

    /// <summary>Saves that the event that runs now is the last one that the player has seen.</summary>
    public static void SetLastEventType()
    {
        if (Running != null) lastType.Value = GetEventType();
    }

    /// <summary>
    /// The event that is over, if the player has cleared a level in it and hasn't been told of its end yet; else null. It's also null if
    /// the same event runs again, a year later.
    /// </summary>
    public static EventInfo? EndedEvent =>
        LastEvent is { } info && info != Running && GetCurrEventLevelIndex(info.Type) > 0 && Now > info.EndIn(GetLastEventYear())
            ? info : null;

    public static bool IsShowEventEndPopup() => EndedEvent != null;

    /// <summary>Saves that the player has been told of the event's end.</summary>
    public static void ShowEventEndPopup() => lastType.Value = EVENT_TYPE.NONE;

    // ---- Reminders ----

    /// <summary>
    /// Returns the reminders for all events, each with its next date after today, in the player's local time. Once the running event's last
    /// level is cleared, there are none until it's over.
    /// </summary>
    public static IEnumerable<(EVENT_TYPE Type, DateTime Date, Phrase Message)> GetLocalPushInfos() =>
        from info in EventInfos
        where !IsCompleteEventLevels(EVENT_TYPE.NONE)
        from push in info.GetLocalPushInfo()
        select (info.Type, push.date.Date > Now.Date ? push.date : push.date.AddYears(1), push.message);
}
