namespace Zephra;

/// <summary>The weekend adventure, with levels out of the main pack. On Monday all begins anew, with other levels.</summary>
public sealed class CustomAdventureManager : AdventureManager<CustomAdventureManager>
{
    static readonly StageData[] stages =
    [
        new(3, new("coin", 100), new("hammer", 1), new("doubleball", 1), new("laser", 1), new("thunder", 1)),
        new(5, new("coin", 200), new("hammer", 2), new("doubleball", 2), new("laser", 2), new("thunder", 2)),
    ];

    /// <summary>Until then no level comes twice at the same place, unless there are no others.</summary>
    const int MonthsToRepeat = 6;

    /// <summary>The weekend that the player is at. It ends for him when he's back in the lobby.</summary>
    static readonly PerPlayer<int> weekend = new(Period.Week);

    static readonly Kept<int> stage = new("ADVENTUREEVENT_STAGEINDEX", -1) { Of = static () => weekend.Value },
        clears = new("ADVENTUREEVENT_CLEARCOUNT") { Of = static () => weekend.Value };

    /// <summary>The numbers of the levels, by their places.</summary>
    static readonly Kept<int> levels = new("WEEKENDEVENT_") { Of = static () => weekend.Value };

    internal static readonly Pursuit Weekend = new([stage.Key, clears.Key], levels.Key);

    static readonly Kept<bool> isInvited = new("WEEKEND_INVITED") { Of = Period.Day },
        isEndTold = new("WEEKEND_END_TOLD") { Of = static () => weekend.Value };

    protected override IReadOnlyList<StageData> StageTable => stages;
    protected override Kept<int> KeptStage => stage;
    protected override Kept<int> KeptClears => clears;

    protected override void GetReward() => Goods.Grant([.. RewardDatas], nameof(COFFREY_WHERE.event_weekend));

    // ---- When ----

    static DateTime Today => ServerTimeManager.Today;

    /// <summary>On the Saturday and the Sunday of the player's weekend, for his board may have been open since an earlier one.</summary>
    protected override bool IsOpen =>
        Opening.WeekendAdventure.IsReached && GetRemainTime() is { Ticks: > 0, TotalDays: <= 2 };

    /// <summary>The Monday after it.</summary>
    internal static DateTime EndTime => Period.DateOf(weekend.Value).AddDays(1);

    public static TimeSpan GetRemainTime() => EndTime - ServerTimeManager.Now;

    /// <summary>For places where no adventure is going on: one that's over ends now.</summary>
    public override void CheckDate()
    {
        if (weekend.Value != Period.Week()) Enter(Period.Week());
    }

    static void Enter(int period)
    {
        weekend.Value = period;
        Acknowledge();
    }

    // ---- Its levels ----

    /// <summary>All levels of all stages, both counted from 1.</summary>
    static IEnumerable<(int Stage, int Level)> Places =>
        Stages.SelectMany((stage, i) => Enumerable.Range(1, stage.levelCount).Select(level => (i + 1, level)));

    static Kept<int> LevelAt(int stage, int level) => levels[$"STAGE_{stage:D2}_LEVEL_{level:D2}"];
    public static void SetLevelIndex(int stage, int level, int value) => LevelAt(stage, level).Value = value;

    /// <summary>The next one, which the player has to clear.</summary>
    public static LevelData Level => Root.Data.pack[Math.Clamp(GetLevelIndex(), 0, Root.Data.pack.levelRecords.Count - 1)];

    /// <summary>In the main pack, from 0. It's chosen when it's asked for.</summary>
    public static int GetLevelIndex()
    {
        var next = LevelAt(Math.Max(0, StageIndex) + 1, ClearCount + 1);
        if (next.Value == 0) InitLevelIndex();
        return next.Value - 1;
    }

    /// <summary>The numbers of the levels that suit a place, or of those that have lately been there, the last one at the end.</summary>
    public static int[] GetLevelList(int stage, int level, bool isFileData)
    {
        if (isFileData) return ExtremeLevelManager.LoadLevelList(Resources.Text($"AdventureEvent/{stage:D2}/{level:D2}.txt") ?? "");
        int longAgo = Period.NumberOf(Today.AddMonths(-MonthsToRepeat));
        var kept = LevelAt(stage, level);
        return [.. kept.Periods.Where(period => period > longAgo).Select(period => kept.In(period).Value)];
    }

    /// <summary>The first weekend takes the first ones, for everybody. Where all have been there lately, the last one stays.</summary>
    public static void InitLevelIndex()
    {
        bool isFirst = !LevelAt(1, 1).Periods.Any();
        HashSet<int> chosen = [];
        foreach (var (stage, level) in Places)
        {
            int[] used = GetLevelList(stage, level, isFileData: false);
            int[] left = [.. GetLevelList(stage, level, isFileData: true).Except(used).Except(chosen)];
            int number = left.Length == 0 ? used.LastOrDefault() : isFirst ? left[0] : left[Random.Shared.Next(left.Length)];
            SetLevelIndex(stage, level, number);
            chosen.Add(number);
        }
    }

    // ---- In the lobby ----

    /// <summary>The past weekends in which he has reached a chest and left it closed.</summary>
    public static IEnumerable<int> LeftChests => stage.Periods.Where(static period => period < Period.Week()
        && stages.ElementAtOrDefault(stage.In(period).Value)?.levelCount == clears.In(period).Value);

    public static async Task ShowLeftChests()
    {
        foreach (int period in LeftChests.ToArray())
        {
            Enter(period);
            var chest = Stage;
            bool isOpen = OpenChest();
            Enter(Period.Week());
            if (isOpen) await AdventureEventPopup.OpenChest(chest);
        }
    }

    /// <summary>The last one that he has entered; 0 before the first.</summary>
    static int LastWeekend => stage.Periods.LastOrDefault(static period => period < Period.Week());

    /// <summary>It has ended before its last chest, and the player hasn't heard of that.</summary>
    public static bool IsShowEndPopup() =>
        LastWeekend is > 0 and var last && stage.In(last).Value < stages.Length && !isEndTold.In(last).Value;

    public static Task TellEnd()
    {
        isEndTold.In(LastWeekend).Value = true;
        return AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.END);
    }

    /// <summary>Once a day, until the player has entered it.</summary>
    public static bool CanShowStartPopup() => IsShow() && !IsPlayed && !HasShownStartPopupDToday();

    public static bool HasShownStartPopupDToday() => isInvited.Value;
    public static void SetShownStartPopup() => isInvited.Value = true;

    /// <summary>True where the player is on his way to it.</summary>
    public static async Task<bool> Invite()
    {
        SetShownStartPopup();
        bool isAccepted = await AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.START);
        if (!isAccepted || !IsShow()) return false; // it may have been open until Monday
        PageManager.Change(nameof(AdventureEventPage));
        return true;
    }

    // ---- Looks ----

    /// <summary>The colour of what breaks on a stage.</summary>
    public static string GetEffectColor() => StageIndex == 0 ? "#929292" : "#ea286d";
}
