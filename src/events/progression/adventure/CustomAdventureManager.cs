namespace Zephra;

/// <summary>The weekend adventure, with levels from the main pack. Each weekend it begins anew, with other levels.</summary>
public sealed class CustomAdventureManager : AdventureManager<CustomAdventureManager>
{
    /// <summary>
    /// For this number of months, a level isn't chosen again for the same place in a stage, unless no other level is left for that place.
    /// </summary>
    const int MonthsToRepeat = 6;

    static readonly StageData[] stages =
    [
        new(3, new("coin", 100), new("hammer", 1), new("doubleball", 1), new("laser", 1), new("thunder", 1)),
        new(5, new("coin", 200), new("hammer", 2), new("doubleball", 2), new("laser", 2), new("thunder", 2)),
    ];

    /// <summary>
    /// The week whose adventure the player is in, as the date of its Sunday, such as 20261227. It doesn't change while the player is on the
    /// board, even if the weekend ends meanwhile.
    /// </summary>
    static readonly PerRun<int> weekend = new(Period.Week);

    static readonly Kept<int> stage = new("ADVENTUREEVENT_STAGEINDEX", -1) { Of = () => weekend.Value },
        clears = new("ADVENTUREEVENT_CLEARCOUNT") { Of = () => weekend.Value };

    /// <summary>The number of the level at each place of the stages, from 1; 0 until it's chosen.</summary>
    static readonly Kept<int> levels = new("WEEKENDEVENT_") { Of = () => weekend.Value };

    internal static readonly Pursuit Weekend = new([stage.Key, clears.Key], levels.Key);

    static readonly Kept<bool> isInvited = new("WEEKEND_INVITED") { Of = Period.Day },
        isEndTold = new("WEEKEND_END_TOLD") { Of = () => weekend.Value };

    protected override IReadOnlyList<StageData> StageTable => stages;
    protected override Kept<int> KeptStage => stage;
    protected override Kept<int> KeptClears => clears;

    protected override void GetReward() => Goods.Grant([.. RewardDatas], nameof(COFFREY_WHERE.event_weekend));

    // ---- Dates ----

    static DateTime Today => ServerTimeManager.Today;

    /// <summary>
    /// Whether the adventure is open to the player, and it's the Saturday or Sunday of their weekend. Checking only the day isn't enough:
    /// the board may be open since an earlier weekend.
    /// </summary>
    protected override bool IsOpen => Opening.WeekendAdventure.IsReached && GetRemainTime() is { Ticks: > 0, TotalDays: <= 2 };

    /// <summary>The Monday after the player's weekend, at midnight.</summary>
    internal static DateTime EndTime => Period.DateOf(weekend.Value).AddDays(1);

    public static TimeSpan GetRemainTime() => EndTime - ServerTimeManager.Now;

    /// <summary>
    /// Begins this week's adventure if the player is still in that of another week. Only called where no adventure is being played.
    /// </summary>
    public override void CheckDate()
    {
        if (weekend.Value != Period.Week()) Enter(Period.Week());
    }

    static void Enter(int period)
    {
        weekend.Value = period;
        Acknowledge();
    }

    // ---- The weekend's levels ----

    /// <summary>All places for levels: the number of the stage and the number of the level in it, both from 1.</summary>
    static IEnumerable<(int Stage, int Level)> Places =>
        Stages.SelectMany((stage, i) => Enumerable.Range(1, stage.levelCount).Select(level => (i + 1, level)));

    static Kept<int> LevelAt(int stage, int level) => levels[$"STAGE_{stage:D2}_LEVEL_{level:D2}"];
    public static void SetLevelIndex(int stage, int level, int value) => LevelAt(stage, level).Value = value;

    /// <summary>The next level that the player has to clear.</summary>
    public static LevelData Level => Root.Data.pack[Math.Clamp(GetLevelIndex(), 0, Root.Data.pack.levelRecords.Count - 1)];

    /// <summary>Returns the next level's index in the main pack, from 0. The levels are chosen with the first call.</summary>
    public static int GetLevelIndex()
    {
        var next = LevelAt(Math.Max(0, StageIndex) + 1, ClearCount + 1);
        if (next.Value == 0) InitLevelIndex();
        return next.Value - 1;
    }

    /// <summary>
    /// Returns the numbers of levels for a place in the adventure. With `isFileData` these are all levels that suit the place. Otherwise
    /// they are the levels that the player had there in the last months, the latest at the end.
    /// </summary>
    public static int[] GetLevelList(int stage, int level, bool isFileData)
    {
        if (isFileData) return ExtremeLevelManager.LoadLevelList(Resources.Text($"AdventureEvent/{stage:D2}/{level:D2}.txt") ?? "");
        int longAgo = Period.NumberOf(Today.AddMonths(-MonthsToRepeat));
        var kept = LevelAt(stage, level);
        return [.. kept.Periods.Where(period => period > longAgo).Select(period => kept.In(period).Value)];
    }

    /// <summary>
    /// Chooses a level for each place. On the player's first weekend it's the first one that suits, the same for everybody; later it's a
    /// random one. If the player had all suitable levels there in the last months, the latest one comes again.
    /// </summary>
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

    /// <summary>The past weekends on which the player reached a chest but didn't open it.</summary>
    public static IEnumerable<int> LeftChests => stage.Periods.Where(period => period < Period.Week()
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

    /// <summary>The latest of the past weekends on which the player entered the adventure; 0 if there's none.</summary>
    static int LastWeekend => stage.Periods.LastOrDefault(period => period < Period.Week());

    /// <summary>Whether the player's last adventure ended before they opened its last chest, and they haven't been told yet.</summary>
    public static bool IsShowEndPopup() =>
        LastWeekend is > 0 and var last && stage.In(last).Value < stages.Length && !isEndTold.In(last).Value;

    public static Task TellEnd()
    {
        isEndTold.In(LastWeekend).Value = true;
        return AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.END);
    }

    /// <summary>Whether to invite the player: once a day, until they have entered the adventure.</summary>
    public static bool CanShowStartPopup() => IsShow() && !IsPlayed && !HasShownStartPopupDToday();

    public static bool HasShownStartPopupDToday() => isInvited.Value;
    public static void SetShownStartPopup() => isInvited.Value = true;

    /// <summary>Invites the player. Returns whether they're on their way to the adventure.</summary>
    public static async Task<bool> Invite()
    {
        SetShownStartPopup();
        bool isAccepted = await AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.START);
        if (!isAccepted || !IsShow()) return false; // the invitation may have been open until Monday
        PageManager.Change(nameof(AdventureEventPage));
        return true;
    }

    // ---- Looks ----

    /// <summary>Returns the colour of the shards when a wall of this stage breaks.</summary>
    public static string GetEffectColor() => StageIndex == 0 ? "#929292" : "#ea286d";
}
