namespace Zephra;

/// <summary>
/// The rules of missions: the player breaks a number of blocks of one kind, and gets rubies for it. The day's mission is chosen at random
/// when the popup opens, and blocks count until midnight.
/// </summary>
public sealed partial class MissionPopup
{
    public enum Stage { None, Reached, Claimed, Running }

    public const int RewardCoins = 10;

    /// <summary>The mission's row in the table and the index of its target in that row, such as "3/1".</summary>
    internal static readonly Kept<string> place = new("LAST_MISSION_INDEX_KEY", "") { Of = Period.Day };

    /// <summary>The number of blocks that have counted for the mission.</summary>
    internal static readonly Kept<int> count = new("MISSION_COLLECT_COUNT_KEY") { Of = Period.Day };

    static readonly Kept<bool> isClaimed = new("MISSION_COMPLETE_KEY") { Of = Period.Day }, isExplained = new("SHOW_DAILY_MISSION_KEY");

    internal static readonly Pursuit Mission = new([isClaimed.Key, count.Key], place.Key);

    /// <summary>Today's mission. It's kept in memory, as it's needed whenever a block breaks.</summary>
    static readonly PerPlayer<(int Day, int Row, int Target)> known = new();

    static List<MissionInfo> Table => Root.Data.mission.missions;
    static int PlayersLevel => Root.Data.PlayersLevelIndex;

    /// <summary>Whether the player has been told what a mission is.</summary>
    public static bool IsExplained { get => isExplained.Value; set => isExplained.Value = value; }

    public static bool IsOpen => Opening.Missions.IsReached && IsExplained;

    public static bool IsToExplain => Opening.Missions.IsReached && !IsExplained;

    public static int Count => count.Value;

    static (int Day, int Row, int Target) Current
    {
        get
        {
            ref var mission = ref known.Value;
            int today = Period.Day();
            return mission.Day == today ? mission : mission = Read(today);
        }
    }

    /// <summary>Reads the mission of a day. The row is -1 if the player got none that day, or if the table has changed since.</summary>
    static (int, int, int) Read(int day) =>
        place.In(day).Value.Split('/') is [var first, var second] && int.TryParse(first, out int row) && int.TryParse(second, out int i)
        && Table.ElementAtOrDefault(row) is { } info && i < info.count.Length ? (day, row, info.count[i]) : (day, -1, 0);

    public static MissionInfo? Info => Current.Row < 0 ? null : Table[Current.Row];
    public static int Target => Current.Target;

    /// <summary>
    /// Returns the stage of today's mission. If the player hasn't got it yet, it's Running if they have had a mission before, and else
    /// None.
    /// </summary>
    public static Stage GetStage() => GetStage(Current, Count, isClaimed.Value) is not Stage.None and var stage ? stage
        : place.Periods.Any() ? Stage.Running : Stage.None;

    /// <summary>Returns the stage as a number: 1 if there are rubies to claim.</summary>
    public static int IsComplete() => (int)GetStage();

    public static bool HasMission() => GetStage() == Stage.Running;

    /// <summary>Returns the stage of a day's mission, also of an earlier day.</summary>
    public static Stage GetStage(int day) => GetStage(Read(day), count.In(day).Value, isClaimed.In(day).Value);

    static Stage GetStage((int Day, int Row, int Target) mission, int broken, bool isPaid) => mission.Row < 0 ? Stage.None
        : isPaid ? Stage.Claimed
        : broken >= mission.Target ? Stage.Reached
        : Stage.Running;

    public static void UpdateBlockCount(CBlock block)
    {
        if (!GameMode.Current.IsContentMode || Info is not { } mission || !IsCounted(block, mission.category)) return;
        if (HasMission()) count.Value++;
    }

    /// <summary>Whether this block counts for missions of the given category. A portal isn't a turning block, though it turns.</summary>
    static bool IsCounted(CBlock block, string category) => category switch
    {
        "rotating" => block.HasRotationDir && block is not PortalBlock,
        "sliding" => block.HasMoveRange,
        _ => block.Kind.Mission == category,
    };

    /// <summary>For developers: reaches the mission's target.</summary>
    public static void Complete() => count.Value = Target;

    /// <summary>For developers: removes today's mission at each start of the game, so that they get a new one.</summary>
    public static void ResetDailyMission()
    {
        if (!CheatManager.IsCheat) return;
        (place.Value, count.Value, isClaimed.Value) = ("", 0, false);
        known.Value = default;
    }

    /// <summary>Chooses today's mission if the player has none yet. It's never from the same row of the table as the last one.</summary>
    public static void ChooseIfDue()
    {
        if (Info != null) return;
        int today = Period.Day(), before = place.Periods.LastOrDefault(day => day < today), last = -1;
        if (Read(before) is (_, >= 0 and var row, var target))
        {
            last = row;
            AnalyticsHelper.LogEvent("dailymission", Table[row].category, target, count.In(before).Value,
                isClaimed.In(before).Value ? 1 : 0);
            AppsFlyerLogger.SendEvent("dailymission");
        }
        int[] rows = [.. Enumerable.Range(0, Table.Count).Where(row => row != last && Table[row].startlevel[0] <= PlayersLevel + 1)];
        Debugger.Assert(rows.Length > 0, $"No mission of {Table.Count} for level {PlayersLevel + 1} after {last}");
        if (rows.Length == 0) return;
        int chosen = rows[Random.Shared.Next(rows.Length)];
        place.Value = $"{chosen}/{Random.Shared.Next(Table[chosen].count.Length)}";
        known.Value = default;
    }

    /// <summary>
    /// Gives the player the rubies of a day's mission, also of an earlier day. Returns false if there's nothing to claim.
    /// </summary>
    public static bool Claim(int day)
    {
        if (GetStage(day) != Stage.Reached) return false;
        AnalyticsHelper.LogEvent("Economy", "MISSION_CLEAR", "Coin", 0, RewardCoins);
        Preferences.Together(() =>
        {
            isClaimed.In(day).Value = true;
            Goods.Grant("coin", RewardCoins, nameof(COFFREY_WHERE.daily_mission), "dailymission", willFly: true);
        });
        return true;
    }
}
