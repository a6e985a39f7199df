using QarthModule.ChampionsLeague;
using QarthModule.TeamRef;

namespace Zephra;

/// <summary>
/// The golden cup: a league of one week for players who have cleared all main levels. Every cleared round wins a trophy. Ten players share
/// a table, and the best of them get a reward at the end.
/// </summary>
public static class GoldenCupManager
{
    /// <summary>The number of players at a table, as the logs report it.</summary>
    const int TableMaxUserCount = 10;

    const int DaysOfSeason = 7;

    /// <summary>The day on which season 0 began.</summary>
    static readonly DateTime epoch = new(2022, 3, 3);

    static readonly Kept<bool> isAnnounced = new("Show_GoldenCupAlarmPopup"), isExplained = new("Show_GoldenCupTutorial"),
        isLogged = new("Open_GoldenCup_RankPopup"), hasEverPlayed = new("GoldenCupPlayer"), isPrizeWaiting = new("GoldenCupPrize");

    static readonly PerPlayer<Task<bool>?> sync = new();
    static readonly PerPlayer<int> myPrevRank = new();
    static readonly PerPlayer<IReadOnlyDictionary<string, string>> names = new(() => new Dictionary<string, string>());

    /// <summary>Raised when the player's table has been updated or removed.</summary>
    public static event Action? OnUpdateTableInfo;

    // ---- The season ----

    public static ChampionsLeagueInfo? LeagueInfo => ChampionsLeagueManager.LeagueInfo;
    public static ChampionsLeagueTableInfo? TableInfo => ChampionsLeagueManager.TableInfo;

    /// <summary>Whether the season is known.</summary>
    public static bool IsInitialized => LeagueInfo != null;

    /// <summary>
    /// When the season of the player's table begins, in local time. Without a table, it's the start of the present season.
    /// </summary>
    public static DateTime LeagueStartTime => ToLocalTime(TableInfo?.startTimestamp ?? LeagueInfo?.startTimestamp);
    public static DateTime LeagueEndTime => ToLocalTime(TableInfo?.endTimestamp ?? LeagueInfo?.endTimestamp);

    static DateTime ToLocalTime(long? milliseconds) =>
        milliseconds is { } time ? DateTimeOffset.FromUnixTimeMilliseconds(time).LocalDateTime : default;

    public static TimeSpan GetRemainTime() => LeagueEndTime - ServerTimeManager.Now;

    /// <summary>The rewards by place, beginning with the first one.</summary>
    public static IReadOnlyList<ChampionsReward> RewardList => ChampionsLeagueManager.GetRewards() ?? [];

    public static int GetSeasonNumber() => IsInitialized ? (LeagueStartTime.Date - epoch).Days / DaysOfSeason : -1;

    /// <summary>
    /// Begins to load the season, and returns at once: the game starts without waiting for the services. The cup opens as soon as its
    /// season is known.
    /// </summary>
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
    /// Updates the player's table or looks for a new season. Called whenever the player comes into the lobby: others at the table play on,
    /// and a season may have begun while the services couldn't be reached.
    /// </summary>
    public static Task CheckTableInfo()
    {
        if (IsParticipant) return SyncWithServer();
        bool isSeasonOn = LeagueInfo?.Contains(ServerTimeManager.UtcNow) == true;
        return IsMaxLevelUser && !isSeasonOn ? ChampionsLeagueManager.RequestGetChampionsLeague() : Task.CompletedTask;
    }

    // ---- The player ----

    /// <summary>Whether the player has cleared a round in this season.</summary>
    public static bool IsParticipant => GetCurrentRoundIndex() > 0;

    /// <summary>Whether the player has cleared all main levels. The cup is only for those who have.</summary>
    public static bool IsMaxLevelUser => Root.Data.HasClearedAll;

    /// <summary>Whether the player may begin the cup now.</summary>
    public static bool CanParticipate => IsInitialized && IsMaxLevelUser && TableInfo == null
        && ServerTimeManager.Now >= LeagueStartTime && ServerTimeManager.Now < LeagueEndTime;

    /// <summary>Whether the player takes part in the cup, or may begin it.</summary>
    public static bool IsWelcome => CanParticipate || IsParticipant;

    public static bool CanPlay => IsWelcome && !IsFinished;

    /// <summary>Whether the season of the player's table is over and they haven't got their reward yet.</summary>
    public static bool IsFinished => MyInfo is { IsRewarded: false } && GetRemainTime() <= TimeSpan.Zero;

    /// <summary>The player's place at the table, from 1; 0 without a table.</summary>
    public static int MyRank => (LeagueUserInfos?.GetUserIndex(MyId) ?? -1) + 1;

    /// <summary>The player's place before clearing the last round.</summary>
    public static int MyPrevRank { get => myPrevRank.Value; private set => myPrevRank.Value = value; }

    // ---- Rounds ----

    /// <summary>Returns the index of the next round, from 0. It's also the number of rounds that the player has cleared.</summary>
    public static int GetCurrentRoundIndex() => ChampionsLeagueManager.GetCurrentLevel();

    public static LevelData? GetCurrentLevelData() =>
        LeagueInfo is { } season ? GoldenCupLevelData.GetCurrentLevelData(unchecked((int)season.startTimestamp), GetCurrentRoundIndex())
            : null;

    /// <summary>Counts a cleared round, unless the season is over.</summary>
    public static void LevelClear()
    {
        if (IsFinished) return;
        HasEverPlayed = true;
        if (IsParticipant) MyPrevRank = MyRank;
        SendClear().Forget();
    }

    static async Task SendClear()
    {
        if (await ChampionsLeagueManager.LevelClear() == ChampionsLeagueManager.RequestResult.Ok) OnUpdateTableInfo.Call();
    }

    // ---- The table ----

    /// <summary>The players at the table, beginning with the first place. Null without a table.</summary>
    public static ChampionsLeagueTableInfo.LeagueUser[]? LeagueUserInfos => TableInfo?.GetUsers();

    /// <summary>The player's own row.</summary>
    public static ChampionsLeagueTableInfo.LeagueUser? MyInfo => ChampionsLeagueManager.MyInfo;

    /// <summary>The names of the other players at the table, by their ids.</summary>
    public static IReadOnlyDictionary<string, string> Names { get => names.Value; private set => names.Value = value; }

    /// <summary>Updates the table, and returns whether that has succeeded. A call during an update waits for the same update.</summary>
    public static Task<bool> SyncWithServer()
    {
        if (sync.Value is not { IsCompleted: false }) sync.Value = Sync();
        return sync.Value;
    }

    static async Task<bool> Sync()
    {
        bool wasFinished = IsFinished;
        bool isGood = await ChampionsLeagueManager.Sync() == ChampionsLeagueManager.RequestResult.Ok;
        // The player has claimed the reward at another computer, which may not have fetched it.
        if (wasFinished && !IsFinished) isPrizeWaiting.Value = true;
        if (isGood) OnUpdateTableInfo.Call();
        return isGood;
    }

    /// <summary>
    /// Reads the names of the other players at the table. Returns false if there's no table, or if the names can't be read.
    /// </summary>
    public static async Task<bool> RefreshUsers()
    {
        if (TableInfo is not { } table) return false;
        string[] ids = [.. table.users.Keys.Where(id => id != MyId)];
        var names = await TeamDBController.GetUsers(ids);
        Names = ids.Zip(names).Where(user => user.Second != null).ToDictionary(user => user.First, user => user.Second!);
        return ids.Length == 0 || Names.Count > 0;
    }

    // ---- The reward ----

    /// <summary>Whether a reward may still be in the reward exchange, the service from which the game fetches it.</summary>
    public static bool IsPrizeWaiting => isPrizeWaiting.Value;

    /// <summary>
    /// Claims the reward and begins the next season. Returns false if the reward can't be claimed now: the table stays then.
    /// </summary>
    public static async Task<bool> RequestGetReward()
    {
        if (!await MirraneHelper.MayTakeReward()) return false;
        // Saved before the call, since the program may end before the answer comes.
        isPrizeWaiting.Value = true;
        if (!await ChampionsLeagueManager.RequestGetChampionsLeagueReward()) return false;
        ResetAsync().Forget(); // the player needn't wait for the next season
        return true;
    }

    /// <summary>
    /// Fetches the player's rewards from the reward exchange, hands them over and shows them. Rewards that can't be fetched now stay there.
    /// </summary>
    public static async Task FetchPrize()
    {
        bool isDone = await ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(async reward =>
        {
            foreach (var item in reward.items) await LeagueRewardPopup.Open(LeagueLook.Cup, item.itemId ?? "", item.count);
        }, COFFREY_WHERE.event_goldencup);
        if (isDone && !IsFinished) isPrizeWaiting.Value = false;
    }

    /// <summary>Begins the next season, to which the player is invited anew.</summary>
    public static async Task ResetAsync()
    {
        DidShowAlarmPopupThisSeason = DidShowTutorial = DidOpenRankPopupFirst = false;
        ChampionsLeagueManager.ResetTableInfo();
        OnUpdateTableInfo.Call();
        await ChampionsLeagueManager.RequestGetChampionsLeague();
    }

    /// <summary>For developers: makes the cup forget that the player has taken part in this season.</summary>
    internal static async Task ForceReset()
    {
        await ChampionsLeagueManager.RequestDeleteUser();
        ChampionsLeagueManager.RemoveAllLocalDatas();
        await ResetAsync();
    }

    // ---- What the player has been told ----

    public static bool DidShowAlarmPopupThisSeason { get => isAnnounced.Value; set => isAnnounced.Value = value; }

    public static bool DidShowTutorial { get => isExplained.Value; set => isExplained.Value = value; }

    /// <summary>Whether the player has looked at the table in this season.</summary>
    public static bool DidOpenRankPopupFirst { get => isLogged.Value; set => isLogged.Value = value; }

    public static bool HasEverPlayed { get => hasEverPlayed.Value; set => hasEverPlayed.Value = value; }

    public static bool CanShowAlarmPopup => CanParticipate && !DidShowAlarmPopupThisSeason;

    /// <summary>Whether the player still needs to be shown the way to the cup. A player who has ever taken part knows it.</summary>
    public static bool CanShowTutorial => !DidShowTutorial && !HasEverPlayed;

    // ---- Logs ----

    static string TableId => TableInfo?.tableId ?? "-";
    public static string MyId => ChampionsLeagueManager.MyId ?? "";

    public static void SendLogAlarmPopup()
    {
        if (!DidShowAlarmPopupThisSeason) AnalyticsHelper.LogEvent("Goldencup_open", GetSeasonNumber(), TableId, MyId);
    }

    /// <summary>Logs the first look at the table in each season.</summary>
    public static void SendOpenGoldenCupLog()
    {
        if (DidOpenRankPopupFirst) return;
        SendCustomLog("Goldencup_ing");
        DidOpenRankPopupFirst = true;
    }

    public static void SendCustomLog(string eventName) => AnalyticsHelper.LogEvent(eventName, GetSeasonNumber(), TableId, MyId,
        UserNickNameManager.GetExistingName(), $"{MyInfo?.JoinIndex ?? 0}/{TableMaxUserCount}", $"{MyRank}", $"{GetCurrentRoundIndex()}");

    public static void SendLogLevelClear(WinInfo winInfo)
    {
        if (GameMode.Current is not GoldenCupMode || GetCurrentLevelData() is not { } level) return;
        AnalyticsHelper.LogEvent("Goldencup_level", GetSeasonNumber(), CommonFunc.GetStageNameByLevel(level, GAME_MODE.GOLDENCUP),
            $"{(int)winInfo}", CommonFunc.GetStageNameByLevel(level, GAME_MODE.NORMAL));
    }
}
