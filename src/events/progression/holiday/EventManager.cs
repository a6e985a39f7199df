namespace Zephra;

/// <summary>The yearly events: which one runs now, and how far the player is in its levels.</summary>
public static partial class EventManager
{
    /// <summary>The records of all events' levels are those of that year, and so are their prizes.</summary>
    static readonly Kept<int> lastYear = new("LAST_EVENT_YEAR");

    /// <summary>What the player has won in the levels of other years, by the events.</summary>
    static readonly Kept<IReadOnlyDictionary<EVENT_TYPE, List<int>>> stars =
        new("EVENT_STARS", new Dictionary<EVENT_TYPE, List<int>>()) { Of = GetLastEventYear };

    static readonly Kept<bool> isAnnounced = new("EVENT_ALARM_") { Of = GetLastEventYear };

    /// <summary>The event whose levels the player has seen last.</summary>
    static readonly Kept<EVENT_TYPE> lastType = new("LAST_EVENT_TYPE", EVENT_TYPE.NONE);

    static DateTime Now => ServerTimeManager.Now;

    // ---- What runs ----

    /// <summary>Asked with every frame, for the sky.</summary>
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

    /// <summary>For NONE the one that runs now.</summary>
    public static EventInfo? GetEvent(EVENT_TYPE type) => type == EVENT_TYPE.NONE ? Running : GetEventByType(type);

    public static EventInfo? GetEventByType(EVENT_TYPE type) => Array.Find(EventInfos, info => info.Type == type);
    public static IReadOnlyList<EventInfo> GetEventInfos() => EventInfos;

    public static DateTime GetEndDate(EVENT_TYPE type) => GetEvent(type) is { } info ? info.EndIn(info.GetLastEventYear()) : Now;
    public static TimeSpan GetRemainDate() => Running == null ? default : GetEndDate(EVENT_TYPE.NONE) - Now;

    public static bool CanOpen() => Opening.YearlyEvents.IsReached;

    /// <summary>There are levels for the player to clear. He hears first of what waits from the last year.</summary>
    public static bool IsActivated() => CanOpen() && !IsYearOver && Running != null && !IsCompleteEventLevels(EVENT_TYPE.NONE);

    /// <summary>The numbers of modes and events differ; their names don't.</summary>
    public static GAME_MODE GetGameMode(EVENT_TYPE type) => GetEventByType(type) != null ? Enum.Parse<GAME_MODE>($"{type}")
        : throw new InvalidOperationException($"{type} has no levels");

    public static bool IsEventGameMode(GAME_MODE mode) => GameMode.Of(mode) is HolidayMode;

    // ---- How far the player is ----

    public static PackData? GetEventLevels() => Running?.Levels;
    public static PackData? GetEventLevels(EVENT_TYPE type) => GetEventByType(type)?.Levels;

    /// <summary>The level to play next, from 0; behind the last one where all are cleared, and -1 without an event.</summary>
    public static int GetCurrEventLevelIndex(EVENT_TYPE type) =>
        GetEventLevels(type)?.levelRecords.TakeWhile(static level => level.record.isClear).Count() ?? -1;

    public static bool IsCompleteEventLevels(EVENT_TYPE type) => GetEvent(type)?.Levels.levelRecords[^1].record.isClear == true;

    // ---- Year after year ----

    /// <summary>January still belongs to the last Christmas.</summary>
    static int CurrentYear => Now.Month == 1 ? Now.Year - 1 : Now.Year;

    /// <summary>The records are those of another year: of an earlier one or, where the clock was wrong then, of a later one.</summary>
    static bool IsYearOver => GetLastEventYear() != CurrentYear;

    public static int GetLastEventYear() => lastYear.Value is > 0 and var year ? year : CurrentYear;
    public static void SetLastEventYear(int year) => lastYear.Value = year;

    /// <summary>With the first event of a year all levels are new. Nothing that the player has won before is lost.</summary>
    public static void Init()
    {
        if (!IsYearOver)
        {
            SetLastEventYear(CurrentYear);
            return;
        }
        foreach (var (info, rewardIndex) in WaitingRewards.ToArray()) GetReward(info, rewardIndex);
        CoinBar.DrawAllCoinInstantly();
        Preferences.Together(static () =>
        {
            stars.Value = EventInfos.ToDictionary(static info => info.Type, static info => info.Levels.GetStars());
            SetLastEventYear(CurrentYear);
            foreach (var info in EventInfos) info.Levels.SetStars(stars.Value.GetValueOrDefault(info.Type));
        });
    }

    // ---- In the lobby ----

    /// <summary>A year begins when the player has got and heard what is left of the last one.</summary>
    public static void Update()
    {
        if (lastYear.Value != CurrentYear && !WaitingRewards.Any() && EndedEvent == null) Init();
    }

    /// <summary>Prizes that still wait, the last event's end, and the next one's start. True where the player goes there.</summary>
    public static async Task<bool> ProcessEventLevelAndCheckLeavePage()
    {
        foreach (var (info, rewardIndex) in WaitingRewards.ToArray()) await EventRewardPopup.Open(info, rewardIndex);
        if (IsShowEventEndPopup()) await TellEnd();
        Update();
        return CanShowAlarmPopup() && await Invite();
    }

    internal static async Task TellEnd()
    {
        int player = PlayerState.Version;
        await EventAlarmPopup.Open(EVENT_POPUP_TYPE.END);
        if (player == PlayerState.Version) ShowEventEndPopup();
    }

    /// <summary>Called by the lobby, and where the player taps the event's icon. True where he's on his way to it.</summary>
    public static async Task<bool> Invite()
    {
        var invited = Running!;
        ShowAlarm();
        bool isAccepted = await EventAlarmPopup.Open(EVENT_POPUP_TYPE.PLAY);
        if (!isAccepted || Running != invited) return false; // it may have been open all night
        PageManager.Change(nameof(EventLevelPage));
        return true;
    }

    public static bool CanShowAlarmPopup() => IsActivated() && !isAnnounced[GetEventType()].Value;

    /// <summary>The player has heard that it has begun.</summary>
    public static void ShowAlarm()
    {
        if (Running != null) isAnnounced[GetEventType()].Value = true;
    }

    static EventInfo? LastEvent => GetEventByType(GetLastEventType());
    public static EVENT_TYPE GetLastEventType() => lastType.Value;

    /// <summary>The player meets the event that runs now.</summary>
    public static void SetLastEventType()
    {
        if (Running != null) lastType.Value = GetEventType();
    }

    /// <summary>The event that has ended, where the player has cleared something of it and hasn't heard yet that it's over.</summary>
    public static EventInfo? EndedEvent =>
        LastEvent is { } info && GetCurrEventLevelIndex(info.Type) > 0 && Now > info.EndIn(GetLastEventYear()) ? info : null;

    public static bool IsShowEventEndPopup() => EndedEvent != null;

    /// <summary>He has heard that it's over.</summary>
    public static void ShowEventEndPopup() => lastType.Value = EVENT_TYPE.NONE;

    // ---- Reminders ----

    /// <summary>
    /// In the player's own time. Once he has cleared the running event's last level, he hears of no other until it's over.
    /// </summary>
    public static IEnumerable<(EVENT_TYPE Type, DateTime Date, Phrase Message)> GetLocalPushInfos() =>
        from info in EventInfos
        where !IsCompleteEventLevels(EVENT_TYPE.NONE)
        from push in info.GetLocalPushInfo()
        select (info.Type, push.date, push.message);
}
