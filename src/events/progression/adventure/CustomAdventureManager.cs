namespace Zephra;

/// The weekend adventure: stages of levels out of the main pack, each to be cleared in one go for a chest. Who loses a level begins its
/// stage again. On Monday all begins anew, with other levels.
public static class CustomAdventureManager
{
    public static readonly IReadOnlyList<StageData> Stages =
    [
        new(3, new("coin", 100), new("hammer", 1), new("doubleball", 1), new("laser", 1), new("thunder", 1)),
        new(5, new("coin", 200), new("hammer", 2), new("doubleball", 2), new("laser", 2), new("thunder", 2)),
    ];

    /// For players above that level, from 1.
    const int OpenLevel = 40;

    /// Until then no level comes twice at the same place, unless there are no others.
    const int MonthsToRepeat = 6;

    static readonly IntPrefs stageIndex = new("ADVENTUREEVENT_STAGEINDEX"), clearCount = new("ADVENTUREEVENT_CLEARCOUNT");
    static readonly DateTimePrefs endTime = new("WEEKENDEVENT_ENDTIME"), levelTime = new("WEEKENDEVENT_LEVELTIME"),
        startNotice = new("SHOW_ADVENTURE_START_POPUP_DATE");

    /// A level is being played whose result isn't known yet; the player hasn't heard yet that time was up.
    static bool isPlaying, isEndDue;

    static CustomAdventureManager() => PlayerState.Forgotten += static () =>
    {
        isPlaying = isEndDue = false;
        Acknowledge();
    };

    // ---- How far the player is ----

    /// -1 until he enters the adventure, and behind the last stage when he has opened all chests.
    public static int StageIndex
    {
        get => stageIndex.Get(-1);
        private set => stageIndex.Set(value);
    }

    /// Levels cleared in a row.
    public static int ClearCount
    {
        get => clearCount.Get();
        private set => clearCount.Set(value);
    }

    /// What the board has shown of that.
    public static int PrevStageIndex { get; private set; } = -1;
    public static int PrevClearCount { get; private set; }

    public static StageData Stage => Stages[StageIndex];

    static bool IsPlayed => StageIndex != -1;
    public static bool IsComplete => StageIndex >= Stages.Count;

    /// The chest is reached, but not opened.
    public static bool IsClearStage => IsPlayed && !IsComplete && ClearCount == Stage.levelCount;

    /// The board shows all there is.
    public static void Acknowledge() => (PrevStageIndex, PrevClearCount) = (StageIndex, ClearCount);

    /// At the start, when a weekend may have passed.
    public static void Init()
    {
        CheckDate();
        Acknowledge();
    }

    public static void EnterEvent()
    {
        if (!IsPlayed) StageIndex = 0;
    }

    public static void StartLevel() => isPlaying = true;

    /// Once for each time that a level is played.
    public static void SetResult(bool isClear)
    {
        if (!isPlaying) return;
        isPlaying = false;
        PrevClearCount = ClearCount;
        ClearCount = isClear ? ClearCount + 1 : 0;
    }

    /// Its coins are still to fly to their counter. False where no chest is reached.
    public static bool OpenChest()
    {
        if (!IsClearStage) return false;
        Preferences.Together(static () =>
        {
            Goods.Grant([.. Stage.rewards], nameof(COFFREY_WHERE.event_weekend), willFly: true);
            Begin(StageIndex + 1);
        });
        PrevClearCount = 0;
        return true;
    }

    static void Begin(int stage) => (StageIndex, ClearCount) = (stage, 0);

    // ---- When ----

    static DateTime Today => ServerTimeManager.Today;

    static bool IsOpen => Root.Data.gameData.LevelNumber > OpenLevel && Today.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;

    public static bool IsShow() => IsOpen && !IsComplete;
    public static TimeSpan GetRemainTime() => endTime.Get() - ServerTimeManager.Now;

    /// For places where no adventure is going on: one that's over ends now. A chest that was reached isn't lost.
    public static void CheckDate()
    {
        if (levelTime.Get() <= Today)
        {
            levelTime.Set(Today.AddMonths(MonthsToRepeat));
            foreach (var (stage, level) in Places) PrefsHelper.SetText(UsedKey(stage, level), "");
        }
        if (endTime.Get() > Today) return;
        isEndDue = IsPlayed && !IsComplete;
        if (OpenChest()) CoinBar.DrawAllCoinInstantly();
        Begin(-1);
        Acknowledge();
        endTime.Set(ServerTimeManager.NextMonday);
        ChooseLevels();
    }

    // ---- Its levels ----

    /// All levels of all stages, both counted from 1.
    static IEnumerable<(int Stage, int Level)> Places =>
        Stages.SelectMany((stage, i) => Enumerable.Range(1, stage.levelCount).Select(level => (i + 1, level)));

    static string LevelKey(int stage, int level) => $"WEEKENDEVENT_STAGE_{stage:D2}_LEVEL_{level:D2}";
    static string UsedKey(int stage, int level) => $"{LevelKey(stage, level)}_LIST";

    /// The next one, which the player has to clear.
    public static LevelData Level
    {
        get
        {
            var pack = Root.Data.pack;
            int number = Preferences.GetInt(LevelKey(StageIndex + 1, ClearCount + 1), 1);
            return pack[Math.Clamp(number, 1, pack.levelRecords.Count) - 1];
        }
    }

    /// Each place has a list of levels that suit it. The first weekend takes the first ones, for everybody.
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

    /// The last adventure has ended before its last chest.
    public static bool IsShowEndPopup()
    {
        CheckDate();
        return isEndDue;
    }

    public static Task TellEnd()
    {
        isEndDue = false;
        return AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.END);
    }

    /// Once a day, until the player has entered it.
    public static bool CanShowStartPopup() => IsShow() && !IsPlayed && startNotice.Get() != Today;

    public static async Task Invite()
    {
        startNotice.Set(Today);
        if (await AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.START)) PageManager.Change(nameof(AdventureEventPage), MainPage.gameMode);
    }

    // ---- Looks ----

    /// Of what breaks on a stage.
    public static string GetEffectColor() => StageIndex == 0 ? "#929292" : "#ea286d";
}
