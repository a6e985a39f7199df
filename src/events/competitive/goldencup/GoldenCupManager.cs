using System.Globalization;
using QarthModule.ChampionsLeague;
using QarthModule.TeamRef;

namespace Zephra;

/// <summary>
/// The golden cup: a week's league for players who have cleared all main levels. Every round that a player clears is a trophy, ten share a
/// table, and after the end the first ones get a prize.
/// </summary>
public static class GoldenCupManager
{
    /// <summary>The size of a table, as analysts are told.</summary>
    const int TableMaxUserCount = 10;

    const int DaysOfSeason = 7;

    /// <summary>The day of season 0.</summary>
    static readonly DateTime epoch = new(2022, 3, 3);

    static readonly Kept<bool> isAnnounced = new("Show_GoldenCupAlarmPopup"), isExplained = new("Show_GoldenCupTutorial"),
        isLogged = new("Open_GoldenCup_RankPopup"), hasEverPlayed = new("GoldenCupPlayer"), isPrizeWaiting = new("GoldenCupPrize");

    static readonly PerPlayer<Task<bool>?> sync = new();
    static readonly PerPlayer<int> myPrevRank = new();
    static readonly PerPlayer<IReadOnlyDictionary<string, string>> names = new(static () => new Dictionary<string, string>());

    /// <summary>Told when the player's table has changed, or is gone.</summary>
    public static event Action? OnUpdateTableInfo;

    // ---- The season ----

    public static ChampionsLeagueInfo? LeagueInfo => ChampionsLeagueManager.LeagueInfo;
    public static ChampionsLeagueTableInfo? TableInfo => ChampionsLeagueManager.TableInfo;

    /// <summary>The season is known.</summary>
    public static bool IsInitialized => LeagueInfo != null;

    /// <summary>Of the player's table or else of the season, in his own time.</summary>
    public static DateTime LeagueStartTime => ToLocalTime(TableInfo?.startTimestamp ?? LeagueInfo?.startTimestamp);
    public static DateTime LeagueEndTime => ToLocalTime(TableInfo?.endTimestamp ?? LeagueInfo?.endTimestamp);

    static DateTime ToLocalTime(long? milliseconds) =>
        milliseconds is { } time ? DateTimeOffset.FromUnixTimeMilliseconds(time).LocalDateTime : default;

    public static TimeSpan GetRemainTime() => LeagueEndTime - ServerTimeManager.Now;

    /// <summary>By place, from the first one.</summary>
    public static IReadOnlyList<ChampionsReward> RewardList => ChampionsLeagueManager.GetRewards() ?? [];

    public static int GetSeasonNumber() => IsInitialized ? (LeagueStartTime.Date - epoch).Days / DaysOfSeason : -1;

    /// <summary>The game begins with what is remembered and waits for nobody; the cup opens as soon as it's known.</summary>
    public static Task InitAsync()
    {
        Init().Forget();
        return Task.CompletedTask;
    }

    internal static async Task Init()
    {
        if (!await KaironHelper.WaitReady()) return;
        if (!ServerTime.Instance.IsValidServerTime) await ServerTime.Instance.Fetch();
        await AsyncUtility.Try(TeamDBController.Initialize);
        await AsyncUtility.Try(ChampionsLeagueManager.LoadLeagueInfo);
        await SyncWithServer();
    }

    /// <summary>
    /// Whenever the player comes into the lobby: at his table others go on, and a new season may have begun that nobody could tell of then.
    /// </summary>
    public static Task CheckTableInfo() => IsParticipant ? SyncWithServer()
        : IsMaxLevelUser && LeagueInfo?.Contains(ServerTimeManager.UtcNow) != true
            ? ChampionsLeagueManager.RequestGetChampionsLeague() : Task.CompletedTask;

    // ---- The player ----

    /// <summary>The player has cleared a round in this season.</summary>
    public static bool IsParticipant => GetCurrentRoundIndex() > 0;

    /// <summary>The cup is for those who have cleared all main levels.</summary>
    public static bool IsMaxLevelUser => Root.Data.HasClearedAll;

    /// <summary>The player may begin now.</summary>
    public static bool CanParticipate => IsInitialized && IsMaxLevelUser && TableInfo == null
        && ServerTimeManager.Now is var now && LeagueStartTime <= now && now < LeagueEndTime;

    /// <summary>The player is in the cup, or may begin.</summary>
    public static bool IsWelcome => CanParticipate || IsParticipant;

    public static bool CanPlay => IsWelcome && !IsFinished;

    /// <summary>The player's table has ended, and he hasn't got his prize yet.</summary>
    public static bool IsFinished =>
        MyInfo is { IsRewarded: false } && ServerTime.Instance.IsValidServerTime && GetRemainTime() <= TimeSpan.Zero;

    /// <summary>From 1; 0 without a table.</summary>
    public static int MyRank => (LeagueUserInfos?.GetUserIndex(MyId) ?? -1) + 1;

    /// <summary>The player's rank before his last clear.</summary>
    public static int MyPrevRank { get => myPrevRank.Value; private set => myPrevRank.Value = value; }

    // ---- Rounds ----

    /// <summary>From 0: as many as he has cleared.</summary>
    public static int GetCurrentRoundIndex() => ChampionsLeagueManager.GetCurrentLevel();

    public static LevelData? GetCurrentLevelData() =>
        LeagueInfo is { } season ? GoldenCupLevelData.GetCurrentLevelData(unchecked((int)season.startTimestamp), GetCurrentRoundIndex())
            : null;

    /// <summary>Rounds cleared after the season's end don't count.</summary>
    public static void LevelClear()
    {
        if (IsFinished) return;
        HasEverPlayed = true;
        if (IsParticipant) MyPrevRank = MyRank;
        TellClear().Forget();
    }

    static async Task TellClear()
    {
        if (await ChampionsLeagueManager.LevelClear() == ChampionsLeagueManager.RequestResult.Ok) OnUpdateTableInfo.Call();
    }

    // ---- The table ----

    /// <summary>The players at the table, the first one first; null without a table.</summary>
    public static ChampionsLeagueTableInfo.LeagueUser[]? LeagueUserInfos => TableInfo?.GetUsers();

    /// <summary>The player's own row.</summary>
    public static ChampionsLeagueTableInfo.LeagueUser? MyInfo => ChampionsLeagueManager.MyInfo;

    /// <summary>The names of the others at the table, by their ids.</summary>
    public static IReadOnlyDictionary<string, string> Names { get => names.Value; private set => names.Value = value; }

    /// <summary>Everybody who asks meanwhile gets the same answer: whether the table is up to date.</summary>
    public static Task<bool> SyncWithServer() => sync.Value is { IsCompleted: false } running ? running : sync.Value = Sync();

    static async Task<bool> Sync()
    {
        bool isGood = await ChampionsLeagueManager.Sync() == ChampionsLeagueManager.RequestResult.Ok;
        if (isGood) OnUpdateTableInfo.Call();
        return isGood;
    }

    /// <summary>Reads the names of the others at the table. False where the services can't tell them.</summary>
    public static async Task<bool> RefreshUsers()
    {
        if (TableInfo is not { } table) return false;
        string[] ids = [.. table.users.Keys.Where(id => id != MyId)];
        var names = await TeamDBController.GetUsers(ids);
        Names = ids.Zip(names).Where(user => user.Second != null).ToDictionary(user => user.First, user => user.Second!);
        return ids.Length == 0 || Names.Count > 0;
    }

    // ---- The prize ----

    /// <summary>It may lie in the reward exchange, and the player hasn't fetched it yet.</summary>
    public static bool IsPrizeWaiting => isPrizeWaiting.Value;

    /// <summary>False, and nothing has changed, where it can't be claimed now. After a claim the next season begins.</summary>
    public static async Task<bool> RequestGetReward()
    {
        // Remembered before the call, since the program may end before the answer comes.
        isPrizeWaiting.Value = true;
        if (!await ChampionsLeagueManager.RequestGetChampionsLeagueReward()) return false;
        await ResetAsync();
        return true;
    }

    /// <summary>Shows what the player has won; it's his then. What can't be fetched now waits.</summary>
    public static async Task FetchPrize()
    {
        bool isDone = await ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(static async reward =>
        {
            foreach (var item in reward.items) await LeagueRewardPopup.Open(LeagueLook.Cup, item.itemId ?? "", item.count);
        }, COFFREY_WHERE.event_goldencup);
        if (isDone && !IsFinished) isPrizeWaiting.Value = false;
    }

    /// <summary>Begins the next season, of which the player is told anew.</summary>
    public static async Task ResetAsync()
    {
        DidShowAlarmPopupThisSeason = DidShowTutorial = DidOpenRankPopupFirst = false;
        ChampionsLeagueManager.ResetTableInfo();
        OnUpdateTableInfo.Call();
        await ChampionsLeagueManager.RequestGetChampionsLeague();
    }

    /// <summary>For developers: the player has never been at a table in this season.</summary>
    internal static async Task ForceReset()
    {
        await ChampionsLeagueManager.RequestDeleteUser();
        ChampionsLeagueManager.RemoveAllLocalDatas();
        await ResetAsync();
    }

    // ---- What the player has been told ----

    public static bool DidShowAlarmPopupThisSeason { get => isAnnounced.Value; set => isAnnounced.Value = value; }

    public static bool DidShowTutorial { get => isExplained.Value; set => isExplained.Value = value; }

    /// <summary>He has seen his table.</summary>
    public static bool DidOpenRankPopupFirst { get => isLogged.Value; set => isLogged.Value = value; }

    public static bool HasEverPlayed { get => hasEverPlayed.Value; set => hasEverPlayed.Value = value; }

    public static bool CanShowAlarmPopup => CanParticipate && !DidShowAlarmPopupThisSeason;

    /// <summary>A player who has ever played for the cup knows the way.</summary>
    public static bool CanShowTutorial => !DidShowTutorial && !HasEverPlayed;

    // ---- Logs ----

    static string TableId => TableInfo?.tableId ?? "-";
    public static string MyId => ChampionsLeagueManager.MyId ?? "";

    public static void SendLogAlarmPopup()
    {
        if (!DidShowAlarmPopupThisSeason) AnalyticsHelper.LogEvent("Goldencup_open", GetSeasonNumber(), TableId, MyId);
    }

    /// <summary>Once in each season.</summary>
    public static void SendOpenGoldenCupLog()
    {
        if (DidOpenRankPopupFirst) return;
        SendCustomLog("Goldencup_ing");
        DidOpenRankPopupFirst = true;
    }

    public static void SendCustomLog(string eventName) => AnalyticsHelper.LogEvent(eventName, GetSeasonNumber(), TableId, MyId,
        UserNickNameManager.GetExistingName(), $"{MyInfo?.JoinIndex ?? 0}/{TableMaxUserCount}",
        MyRank.ToString(CultureInfo.InvariantCulture), GetCurrentRoundIndex().ToString(CultureInfo.InvariantCulture));

    public static void SendLogLevelClear(WinInfo winInfo)
    {
        if (GameMode.Current is not GoldenCupMode || GetCurrentLevelData() is not { } level) return;
        AnalyticsHelper.LogEvent("Goldencup_level", GetSeasonNumber(), CommonFunc.GetStageNameByLevel(level, GAME_MODE.GOLDENCUP),
            ((int)winInfo).ToString(CultureInfo.InvariantCulture), CommonFunc.GetStageNameByLevel(level, GAME_MODE.NORMAL));
    }
}
