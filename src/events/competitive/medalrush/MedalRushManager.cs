namespace Zephra;

/// <summary>
/// The medal rush: levels cleared in a row earn medals, which bring gifts into the next level. A rush lasts for two days. Then the next one
/// begins, and the player starts it without medals.
/// </summary>
public static class MedalRushManager
{
    /// <summary>How many times the popup with a new medal may come up in a rush.</summary>
    const int MaxPopups = 3;

    /// <summary>The time of day from which a player's first rush can begin.</summary>
    static readonly TimeSpan firstOpening = TimeSpan.FromHours(19);

    /// <summary>How long a rush lasts.</summary>
    static readonly TimeSpan length = TimeSpan.FromDays(2);

    /// <summary>
    /// The rush that the player is in, or else their last one. Its number is the day on which it began, such as 20261224; 0 before the
    /// first rush.
    /// </summary>
    static readonly PerPlayer<int> rush = new(FindRush);

    static readonly Kept<DateTime> start = new("START_MEDAL_RUSH_DATE_KEY") { Of = () => rush.Value };
    static readonly Kept<int> count = new("MEDAL_RUSH_COUNT") { Of = () => rush.Value },
        popups = new("CHECK_SHOW_MEDALRUSHPOPUP_KEY") { Of = () => rush.Value };

    static readonly Kept<bool> isPlaying = new("MEDAL_RUSH_CHECK_LEVEL_CLEAR");

    static DateTime Now => ServerTimeManager.Now;

    // ---- The streak ----

    /// <summary>The number of levels that the player has cleared in a row.</summary>
    public static int MedalRushCount { get => count.Value; internal set => count.Value = value; }

    /// <summary>Whether the player has a streak, and its rush still goes on.</summary>
    public static bool HasMedals => MedalRushCount > 0 && !IsEndEvent();

    /// <summary>The picture of the streak's best medal. Without a streak it's the first medal to win.</summary>
    public static string MedalPicture => GetMedalPicture(MedalRushCount);

    /// <summary>Returns the picture of the medal for this many cleared levels.</summary>
    public static string GetMedalPicture(int count) => Medal.PictureOf(Medal.Count + 1 - Math.Clamp(count, 1, Medal.Count))!;

    /// <summary>Counts a cleared level. After the end of a rush it's the first level of the next one.</summary>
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

    /// <summary>Whether the last level was played to its end. False if the player left it early.</summary>
    public static bool CheckLevelClear() => !isPlaying.Value;

    // ---- The rush ----

    public static bool HasEvent() => rush.Value != 0;

    /// <summary>
    /// Returns the first rush that still goes on: if there's also a later one, it was begun while the clock was wrong. If none goes on,
    /// returns the last one.
    /// </summary>
    static int FindRush()
    {
        int[] begun = [.. start.Periods.Where(day => day <= Period.LatestDay())];
        return Array.Find(begun, day => start.In(day).Value + length > Now) is > 0 and var running ? running : begun.LastOrDefault();
    }

    public static bool CanPlayEvent() => HasEvent() || Opening.MedalRush.IsReached && Now.TimeOfDay > firstOpening;

    /// <summary>Whether the rush is over, or there was none.</summary>
    public static bool IsEndEvent() => Now > GetEventEndDate();

    public static DateTime GetEventEndDate() => start.Value + length;

    /// <summary>Begins a rush, without medals.</summary>
    public static void StartEvent()
    {
        if (CanPlayEvent()) Begin(HasEvent() ? Now : Now.Date + firstOpening);
    }

    static void Begin(DateTime date) => Preferences.Together(() =>
    {
        rush.Value = Period.NumberOf(date);
        (start.Value, count.Value, popups.Value) = (date, 0, 0);
    });

    /// <summary>Returns the time until the rush ends. If it's over, begins the next one and returns the time until that ends.</summary>
    public static TimeSpan GetRemainTime()
    {
        if (IsEndEvent()) Update();
        return GetEventEndDate() - Now;
    }

    /// <summary>Begins the next rush if the last one is over.</summary>
    public static void Update()
    {
        rush.Value = FindRush();
        if (IsEndEvent()) StartEvent();
    }

    /// <summary>For developers and pictures: begins a rush at any level and time of day.</summary>
    public static void CheatStart() => Begin(Now);

    // ---- The popup with a new medal ----

    public static int CheckShowPopup { get => popups.Value; set => popups.Value = value; }

    /// <summary>Whether there's a new medal to show to the player.</summary>
    public static bool IsShowCurrentMedalPopup() => CheckShowPopup < Math.Min(MaxPopups, MedalRushCount);
}
