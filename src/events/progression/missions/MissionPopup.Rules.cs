namespace Zephra;

/// <summary>
/// The rules: so many blocks of a kind, for rubies. A mission is drawn when the player looks for it, and counts until midnight.
/// </summary>
public sealed partial class MissionPopup
{
    public enum Stage { None, Reached, Claimed, Running }

    public const int RewardCoins = 10;

    /// <summary>The level, from 0, at which there's the first one.</summary>
    const int FirstLevel = 44;

    const string DayKey = "MISSION_START_DAY_KEY", ClaimedKey = "MISSION_COMPLETE_KEY", PlaceKey = "LAST_MISSION_INDEX_KEY",
        CountKey = "MISSION_COLLECT_COUNT_KEY", ExplainedKey = "SHOW_DAILY_MISSION_KEY", ResetKey = "DAILY_MISSION_RESET";

    /// <summary>Which blocks count, by the rows of the missions' table.</summary>
    static readonly Predicate<CBlock>[] isCounted =
    [
        block => block.TT == TileType.NORMAL,
        block => block.TT == TileType.BOOSTER,
        block => block.TT is TileType.ROWHIT or TileType.COLUMNHIT,
        block => block.HasRotationDir,
        block => block.TT is TileType.GO or TileType.GC,
        block => block.TT == TileType.CHAIN,
        block => block.TT == TileType.TXT,
        block => block.HasMoveRange,
        block => block.TT is TileType.BOMB or TileType.COLUMNBOMB or TileType.CROSSBOMB or TileType.AROUNDBOMB,
        block => block.TT == TileType.KEY,
    ];

    /// <summary>Looked up once: blocks ask for it whenever one breaks.</summary>
    static readonly PerPlayer<(int Row, int Target, DateTime Day)?> kept = new();
    static ref (int Row, int Target, DateTime Day)? known => ref kept.Value;

    static List<MissionInfo> Table => Root.Data.mission.missions;
    static int PlayersLevel => Root.Data.PlayersLevelIndex;

    /// <summary>The player has been told what a mission is.</summary>
    public static bool IsExplained
    {
        get => Preferences.Has(ExplainedKey);
        set => PrefsHelper.SetDone(ExplainedKey, value);
    }

    public static bool IsOpen => PlayersLevel >= FirstLevel && IsExplained;

    public static bool IsToExplain => PlayersLevel >= FirstLevel && !IsExplained;

    public static int Count => Preferences.GetInt(CountKey);

    /// <summary>Without a mission where the table has changed since it was drawn.</summary>
    static (int Row, int Target, DateTime Day) Current => known ??= Read();

    static (int, int, DateTime) Read()
    {
        int[] place = [.. Preferences.GetText(PlaceKey).Split('/').Select(text => int.TryParse(text, out int number) ? number : -1)];
        var day = Preferences.GetText(DayKey).ToExactDateTimeOrDefault();
        return place is [>= 0 and var row, >= 0 and var i] && row < Table.Count && i < Table[row].count.Length
            && day != default && DateTimePrefs.IsCredible(day)
            ? (row, Table[row].count[i], day) : (-1, 0, default);
    }

    public static MissionInfo? Info => Current.Row < 0 ? null : Table[Current.Row];
    public static int Target => Current.Target;
    public static TimeSpan TimeLeft => Current.Day.AddDays(1) - ServerTimeManager.Now;

    public static Stage GetStage() => Current.Row < 0 ? Stage.None
        : Current.Day < ServerTimeManager.Today ? Stage.Running
        : PrefsHelper.GetBool(ClaimedKey) ? Stage.Claimed
        : Count >= Target ? Stage.Reached
        : Stage.Running;

    public static void UpdateBlockCount(CBlock block)
    {
        if (!GameMode.Current.IsContentMode || Current.Row < 0 || !isCounted[Current.Row](block)) return;
        if (GetStage() == Stage.Running) Preferences.SetInt(CountKey, Count + 1);
    }

    /// <summary>For developers.</summary>
    public static void Complete() => PrefsHelper.SetInt(CountKey, Target);

    /// <summary>What early versions have left of a mission is dropped, once. Developers begin with a new one at every start.</summary>
    public static void ResetDailyMission()
    {
        if (Preferences.Has(ResetKey) && !CheatManager.IsCheat) return;
        foreach (string key in (string[])[DayKey, PlaceKey, ClaimedKey, CountKey]) Preferences.Delete(key);
        PrefsHelper.SetDone(ResetKey, true);
        known = null;
    }

    /// <summary>
    /// Draws a new mission for a new day, of another kind than yesterday's. A player who has travelled west has tomorrow's already.
    /// </summary>
    public static void DrawIfDue()
    {
        if (Current.Day >= ServerTimeManager.Today) return;
        int last = Current.Row;
        if (Info is { } old)
        {
            AnalyticsHelper.LogEvent("dailymission", old.category, Target, Count, Preferences.GetInt(ClaimedKey));
            AppsFlyerLogger.SendEvent("dailymission");
        }
        int[] rows = [.. Enumerable.Range(0, Math.Min(Table.Count, isCounted.Length))
            .Where(row => row != last && Table[row].startlevel[0] <= PlayersLevel + 1)];
        Debugger.Assert(rows.Length > 0,
            $"No mission of {Table.Count} for level {PlayersLevel + 1} after {Preferences.GetText(PlaceKey)} "
            + $"on {Preferences.GetText(DayKey)}");
        if (rows.Length == 0) return;
        int drawn = rows[Random.Shared.Next(rows.Length)];
        Preferences.SetText(PlaceKey, $"{drawn}/{Random.Shared.Next(Table[drawn].count.Length)}");
        Preferences.SetText(DayKey, ServerTimeManager.Today.ToExactString());
        Preferences.SetInt(ClaimedKey, 0);
        PrefsHelper.SetInt(CountKey, 0);
        known = null;
    }

    /// <summary>The day whose mission has paid. It travels with the player to another computer.</summary>
    internal static DateTime? LastClaimed
    {
        get => GetStage() == Stage.Claimed ? Current.Day : null;
        set
        {
            if (value < ServerTimeManager.Today || value == null) return;
            DrawIfDue();
            PrefsHelper.SetInt(ClaimedKey, 1);
        }
    }

    /// <summary>False where there's nothing to claim.</summary>
    public static bool Claim()
    {
        if (GetStage() != Stage.Reached) return false;
        AnalyticsHelper.LogEvent("Economy", "MISSION_CLEAR", "Coin", 0, RewardCoins);
        Preferences.Together(() =>
        {
            Preferences.SetInt(ClaimedKey, 1);
            Goods.Grant("coin", RewardCoins, nameof(COFFREY_WHERE.daily_mission), "dailymission", willFly: true);
        });
        MirraneHelper.UploadClientData("gamedata");
        return true;
    }
}
