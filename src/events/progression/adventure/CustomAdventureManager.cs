namespace Zephra;

/// <summary>The weekend adventure, with levels out of the main pack. On Monday all begins anew, with other levels.</summary>
public sealed class CustomAdventureManager : AdventureManager<CustomAdventureManager>
{
    static readonly StageData[] stages =
    [
        new(3, new("coin", 100), new("hammer", 1), new("doubleball", 1), new("laser", 1), new("thunder", 1)),
        new(5, new("coin", 200), new("hammer", 2), new("doubleball", 2), new("laser", 2), new("thunder", 2)),
    ];

    /// <summary>For players above that level, from 1.</summary>
    const int OpenLevel = 40;

    /// <summary>Until then no level comes twice at the same place, unless there are no others.</summary>
    const int MonthsToRepeat = 6;

    static readonly DateTimePrefs endTime = new("WEEKENDEVENT_ENDTIME", ahead: TimeSpan.FromDays(7)),
        levelTime = new("WEEKENDEVENT_LEVELTIME", ahead: TimeSpan.FromDays(31 * MonthsToRepeat)),
        startNotice = new("SHOW_ADVENTURE_START_POPUP_DATE");

    /// <summary>The player hasn't heard yet that time was up.</summary>
    static readonly PerPlayer<bool> isEndDue = new();

    protected override IReadOnlyList<StageData> StageTable => stages;
    protected override string StageKey => "ADVENTUREEVENT_STAGEINDEX";
    protected override string CountKey => "ADVENTUREEVENT_CLEARCOUNT";

    protected override void GetReward(StageData stage)
    {
        Goods.Grant([.. stage.rewards], nameof(COFFREY_WHERE.event_weekend), willFly: true);
        MirraneHelper.UploadClientData("gamedata");
    }

    /// <summary>The player's progress, as it travels with him to another computer. It says nothing about a later weekend.</summary>
    internal static (DateTime? End, int Stage, int Clears) Progress
    {
        get => (endTime.Get(), StageIndex, ClearCount);
        set
        {
            CheckDate();
            if (value.End != endTime.Get()) return;
            int stage = Math.Clamp(value.Stage, -1, stages.Length);
            Stand(stage, Math.Clamp(value.Clears, 0, stages.ElementAtOrDefault(stage)?.levelCount ?? 0));
        }
    }

    // ---- When ----

    static DateTime Today => ServerTimeManager.Today;

    protected override bool IsOpen =>
        Root.Data.gameData.LevelNumber > OpenLevel && Today.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;

    public static TimeSpan GetRemainTime() => endTime.Get() - ServerTimeManager.Now;

    /// <summary>For places where no adventure is going on: one that's over ends now. A chest that was reached isn't lost.</summary>
    public static void CheckDate()
    {
        if (levelTime.Get() <= Today)
        {
            levelTime.Set(Today.AddMonths(MonthsToRepeat));
            foreach (var (stage, level) in Places) PrefsHelper.SetText(UsedKey(stage, level), "");
        }
        if (endTime.Get() > Today) return;
        isEndDue.Value = IsPlayed && !IsComplete;
        if (OpenChest()) CoinBar.DrawAllCoinInstantly();
        Reset();
        endTime.Set(ServerTimeManager.NextMonday);
        ChooseLevels();
    }

    // ---- Its levels ----

    /// <summary>All levels of all stages, both counted from 1.</summary>
    static IEnumerable<(int Stage, int Level)> Places =>
        Stages.SelectMany((stage, i) => Enumerable.Range(1, stage.levelCount).Select(level => (i + 1, level)));

    static string LevelKey(int stage, int level) => $"WEEKENDEVENT_STAGE_{stage:D2}_LEVEL_{level:D2}";
    static string UsedKey(int stage, int level) => $"{LevelKey(stage, level)}_LIST";

    /// <summary>The next one, which the player has to clear.</summary>
    public static LevelData Level
    {
        get
        {
            var pack = Root.Data.pack;
            int number = Preferences.GetInt(LevelKey(StageIndex + 1, ClearCount + 1), 1);
            return pack[Math.Clamp(number, 1, pack.levelRecords.Count) - 1];
        }
    }

    /// <summary>Each place has a list of levels that suit it. The first weekend takes the first ones, for everybody.</summary>
    static void ChooseLevels()
    {
        const string firstKey = "WEEKENDEVENT_GET_FIRSTLEVEL";
        bool isFirst = Preferences.GetText(firstKey, "NONE") == "NONE";
        PrefsHelper.SetText(firstKey, "DONE");
        HashSet<int> chosen = [];
        foreach (var (stage, level) in Places)
        {
            int[] used = ExtremeLevelManager.LoadLevelList(Preferences.GetText(UsedKey(stage, level)));
            string suitable = Resources.Text($"AdventureEvent/{stage:D2}/{level:D2}.txt") ?? "";
            int[] left = [.. ExtremeLevelManager.LoadLevelList(suitable).Except(used).Except(chosen)];
            if (left.Length == 0) continue;
            int number = isFirst ? left[0] : left[Random.Shared.Next(left.Length)];
            chosen.Add(number);
            PrefsHelper.SetInt(LevelKey(stage, level), number);
            PrefsHelper.SetText(UsedKey(stage, level), string.Join(',', [.. used, number]));
        }
    }

    // ---- In the lobby ----

    /// <summary>The last adventure has ended before its last chest.</summary>
    public static bool IsShowEndPopup() => isEndDue.Value;

    public static Task TellEnd()
    {
        isEndDue.Value = false;
        return AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.END);
    }

    /// <summary>Once a day, until the player has entered it.</summary>
    public static bool CanShowStartPopup() => IsShow() && !IsPlayed && startNotice.Get() != Today;

    public static async Task Invite()
    {
        startNotice.Set(Today);
        if (await AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.START))
            PageManager.Change(nameof(AdventureEventPage), MainPage.gameMode);
    }

    // ---- Looks ----

    /// <summary>The colour of what breaks on a stage.</summary>
    public static string GetEffectColor() => StageIndex == 0 ? "#929292" : "#ea286d";
}
