namespace Zephra;

/// <summary>
/// Levels cleared in a row earn medals, which bring gifts into the next level. The streak lasts for two days at most; then the next rush
/// begins at once, and everybody starts anew.
/// </summary>
public static class MedalRushManager
{
    /// <summary>The level, from 0, and the time of the day from which a player's first rush begins.</summary>
    const int OpenLevelIndex = 65;
    static readonly TimeSpan firstOpening = TimeSpan.FromHours(19), length = TimeSpan.FromDays(2);

    /// <summary>How often in a rush the player is shown the medal that he has just earned.</summary>
    const int MostPopups = 3;

    const string EndKey = "END_MEDAL_RUSH_DATE_KEY", CountKey = "MEDAL_RUSH_COUNT", LevelKey = "MEDAL_RUSH_CHECK_LEVEL_CLEAR",
        PopupKey = "CHECK_SHOW_MEDALRUSHPOPUP_KEY";

    static readonly DateTimePrefs start = new("START_MEDAL_RUSH_DATE_KEY"), end = new(EndKey, ahead: length);

    static DateTime Now => ServerTimeManager.Now;

    // ---- The streak ----

    /// <summary>Cleared levels in a row.</summary>
    public static int MedalRushCount
    {
        get => Preferences.GetInt(CountKey);
        internal set => PrefsHelper.SetInt(CountKey, value);
    }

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

    public static void StartLevel() => PrefsHelper.SetInt(LevelKey, 1);
    public static void EndLevel() => PrefsHelper.SetInt(LevelKey, 0);

    /// <summary>True unless a level was left before its end.</summary>
    public static bool CheckLevelClear() => Preferences.GetInt(LevelKey) != 1;

    // ---- The rush ----

    static bool HasEvent => Preferences.GetText(EndKey) != "";

    public static bool CanPlayEvent() =>
        HasEvent || Root.Data.gameData.record.currentLevelIndex >= OpenLevelIndex && Now.TimeOfDay > firstOpening;

    /// <summary>The rush is over, or there was none.</summary>
    public static bool IsEndEvent() => Now > end.Get();

    /// <summary>Every one after the first begins without medals.</summary>
    public static void StartEvent()
    {
        if (!CanPlayEvent()) return;
        if (HasEvent) Begin(Now, (CountKey, 0), (PopupKey, 0));
        else Begin(Now.Date + firstOpening);
    }

    static void Begin(DateTime date, params (string Key, int Value)[] counts) => Preferences.Together(() =>
    {
        start.Set(date);
        end.Set(date + length);
        foreach (var (key, value) in counts) PrefsHelper.SetInt(key, value);
    });

    public static TimeSpan GetRemainTime() => end.Get() - Now;

    /// <summary>Begins the next rush as soon as the last one is over.</summary>
    public static void Update()
    {
        if (IsEndEvent()) StartEvent();
    }

    /// <summary>For developers and pictures: whatever the level and the time of the day.</summary>
    public static void CheatStart() => Begin(Now);

    // ---- The popup with a new medal ----

    public static int CheckShowPopup
    {
        get => Preferences.GetInt(PopupKey);
        set => PrefsHelper.SetInt(PopupKey, value);
    }

    /// <summary>There's a medal that the player hasn't been shown yet.</summary>
    public static bool IsShowCurrentMedalPopup() => CheckShowPopup < Math.Min(MostPopups, MedalRushCount);
}
