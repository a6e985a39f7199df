namespace Zephra;

/// <summary>
/// Levels cleared in a row earn medals, which bring gifts into the next level. The streak lasts for two days at most; then the next rush
/// begins at once, and everybody starts anew.
/// </summary>
public static class MedalRushManager
{
    /// <summary>The time of the day from which a player's first rush begins.</summary>
    static readonly TimeSpan firstOpening = TimeSpan.FromHours(19), length = TimeSpan.FromDays(2);

    /// <summary>How often in a rush the player is shown the medal that he has just earned.</summary>
    const int MostPopups = 3;

    /// <summary>The rush that the player is in, or was in last, by the day on which it began; 0 before the first.</summary>
    static readonly PerPlayer<int> rush = new(FindRush);

    static readonly Kept<DateTime> start = new("START_MEDAL_RUSH_DATE_KEY") { Of = static () => rush.Value };
    static readonly Kept<int> count = new("MEDAL_RUSH_COUNT") { Of = static () => rush.Value },
        popups = new("CHECK_SHOW_MEDALRUSHPOPUP_KEY") { Of = static () => rush.Value };

    static readonly Kept<bool> isPlaying = new("MEDAL_RUSH_CHECK_LEVEL_CLEAR");

    static DateTime Now => ServerTimeManager.Now;

    // ---- The streak ----

    /// <summary>Cleared levels in a row.</summary>
    public static int MedalRushCount { get => count.Value; internal set => count.Value = value; }

    /// <summary>There's a streak, and its rush goes on.</summary>
    public static bool HasMedals => MedalRushCount > 0 && !IsEndEvent();

    /// <summary>The best medal so far; the first one to win where there's none.</summary>
    public static string MedalPicture => GetMedalPicture(MedalRushCount);

    /// <summary>The medal for so many cleared levels.</summary>
    public static string GetMedalPicture(int count) => Medal.PictureOf(Medal.Count + 1 - Math.Clamp(count, 1, Medal.Count))!;

    /// <summary>A clear after the end is the first one of the next rush.</summary>
    public static void IncreaseMedalCount()
    {
        if (!CanPlayEvent()) return;
        Update();
        MedalRushCount++;
    }

    public static void ResetMedalCount() => MedalRushCount = 0;

    // ---- A level of the streak ----

    public static void StartLevel() => isPlaying.Value = true;
    public static void EndLevel() => isPlaying.Value = false;

    /// <summary>True unless a level was left before its end.</summary>
    public static bool CheckLevelClear() => !isPlaying.Value;

    // ---- The rush ----

    public static bool HasEvent() => rush.Value != 0;

    /// <summary>The first one that is still on, for a later one was begun under a wrong clock; else the last one.</summary>
    static int FindRush()
    {
        int[] begun = [.. start.Periods.Where(static day => day <= Period.LatestDay())];
        return Array.Find(begun, static day => start.In(day).Value + length > Now) is > 0 and var running ? running : begun.LastOrDefault();
    }

    public static bool CanPlayEvent() =>
        HasEvent() || Opening.MedalRush.IsReached && Now.TimeOfDay > firstOpening;

    /// <summary>The rush is over, or there was none.</summary>
    public static bool IsEndEvent() => Now > GetEventEndDate();

    public static DateTime GetEventEndDate() => start.Value + length;

    /// <summary>Each begins without medals.</summary>
    public static void StartEvent()
    {
        if (CanPlayEvent()) Begin(HasEvent() ? Now : Now.Date + firstOpening);
    }

    static void Begin(DateTime date) => Preferences.Together(() =>
    {
        rush.Value = Period.NumberOf(date);
        (start.Value, count.Value, popups.Value) = (date, 0, 0);
    });

    /// <summary>Of the next rush where this one is over: it begins then.</summary>
    public static TimeSpan GetRemainTime()
    {
        if (IsEndEvent()) Update();
        return GetEventEndDate() - Now;
    }

    /// <summary>Begins the next rush as soon as the last one is over.</summary>
    public static void Update()
    {
        rush.Value = FindRush();
        if (IsEndEvent()) StartEvent();
    }

    /// <summary>For developers and pictures: whatever the level and the time of the day.</summary>
    public static void CheatStart() => Begin(Now);

    // ---- The popup with a new medal ----

    public static int CheckShowPopup { get => popups.Value; set => popups.Value = value; }

    /// <summary>There's a medal that the player hasn't been shown yet.</summary>
    public static bool IsShowCurrentMedalPopup() => CheckShowPopup < Math.Min(MostPopups, MedalRushCount);
}
