using static QarthModule.ChampionsLeague.ChampionsLeagueProtocol;

namespace QarthModule.ChampionsLeague;

/// <summary>
/// The league in which the golden cup is played: its season, the player's table (a group of opponents), and the number of levels that the
/// player has cleared. Levels cleared while the services can't be reached are saved and reported later.
/// </summary>
public static class ChampionsLeagueManager
{
    static readonly Kept<string> owner = new("CL_Owner", "");
    static readonly Kept<int> cleared = new("clLevel_");

    static readonly PerPlayer<ChampionsLeagueInfo?> league = new(ChampionsLeagueInfo.Load);
    static readonly PerPlayer<ChampionsLeagueTableInfo?> table = new(ChampionsLeagueTableInfo.Load);
    static readonly PerPlayer<string?> myId = new();

    static int listener;

    /// <summary>Raised when a season has been loaded, from this computer or from the cloud function.</summary>
    public static event Action<ChampionsLeagueInfo>? OnLeagueInfoUpdated;

    /// <summary>
    /// The name of the test database that the game uses. Empty if it uses the players' database. The game saves the league separately for
    /// each database.
    /// </summary>
    internal static string RootRefPath => LoadingHandler.TestDBName;

    /// <summary>The last season that was loaded, or null as long as there's none, or the game hasn't logged in.</summary>
    public static ChampionsLeagueInfo? LeagueInfo => MyId == null ? null : league.Value;

    /// <summary>
    /// The player's table, or null as long as they haven't cleared a level in the season. After the season's end it stays until the player
    /// has got the reward. A table whose season hasn't begun doesn't count: the player joined it while the clock was wrong.
    /// </summary>
    public static ChampionsLeagueTableInfo? TableInfo =>
        IsMine && table.Value is { } mine && ServerTimeManager.IsCredible(mine.StartTime) ? mine : null;

    static string AppName => PlatformContext.AppID;

    /// <summary>The player's id in the league; null until the game has logged in.</summary>
    public static string? MyId { get => myId.Value ??= KaironHelper.UserId; internal set => myId.Value = value; }

    /// <summary>Whether the saved progress belongs to this player.</summary>
    static bool IsMine => MyId != null && owner[RootRefPath].Value == MyId;

    public static ChampionsLeagueTableInfo.LeagueUser? MyInfo => MyId is { } me ? TableInfo?.users.GetValueOrDefault(me) : null;

    /// <summary>Returns the rewards by place, beginning with the first one. Null without a season.</summary>
    public static IReadOnlyList<ChampionsReward>? GetRewards() => LeagueInfo?.rewards;

    static string? SeasonId => TableInfo?.seasonId ?? LeagueInfo?.seasonId;

    // ---- The season ----

    /// <summary>
    /// Uses the saved season if it still goes on. Otherwise asks the cloud function for one. Then updates the player's table.
    /// </summary>
    public static async Task LoadLeagueInfo()
    {
        if (LeagueInfo?.Contains(ServerTimeManager.UtcNow) == true) AwaitEnd();
        else await RequestGetChampionsLeague();
        if (TableInfo is { } mine) await RequestGetChampionsLeagueTableByTableId(mine.tableId);
        TimerManager.RemoveListener(listener);
        listener = TimerManager.AddListener(TimerType.ChampionsLeagueEnd, TimerEventType.TimerEnd,
            (_, _) => RequestGetChampionsLeague().Forget());
    }

    /// <summary>Makes this player the owner of the saved progress. Another player's progress is removed.</summary>
    static void TakeOver()
    {
        if (IsMine || MyId == null) return;
        RemoveAllLocalDatas();
        owner[RootRefPath].Value = MyId;
    }

    public static async Task RequestGetChampionsLeague()
    {
        if (await Server.Ask(new GetChampionsLeague(AppName, RootRefPath)) is not { IsGood: true, Value: { SeasonId: { } id } season })
            return;
        ChampionsLeagueInfo known = new(id, season.EventStartTime, season.EventEndTime, season.EnterableLevel, season.LastLevel,
            [.. season.LevelList.Select(level => new ChampionsLevel(level.TargetLevel, level.ModifiedMoveCount, level.Difficulty))],
            [.. season.RewardList.Select(reward => new ChampionsReward(reward.ItemId ?? "", reward.Count))],
            [.. season.LevelDifficultyDistribution]);
        known.Save();
        league.Value = known;
        AwaitEnd();
    }

    static void AwaitEnd()
    {
        var season = league.Value!;
        TimerManager.AddTimer(TimerType.ChampionsLeagueEnd, season.endTimestamp.ToDateTime());
        OnLeagueInfoUpdated.Call(season);
    }

    // ---- The player's levels ----

    /// <summary>
    /// Returns the number of levels that the player has cleared in the season, on any computer. After the season's end it's 0 without a
    /// table.
    /// </summary>
    public static int GetCurrentLevel() => IsMine && (TableInfo != null || LeagueInfo?.Contains(ServerTimeManager.UtcNow) == true)
        ? Math.Max(Cleared.Value, MyInfo?.TrophyCount ?? 0) : 0;

    static Kept<int> Cleared => cleared[$"{RootRefPath}_{SeasonId}"];

    public static Task<RequestResult> LevelClear()
    {
        TakeOver();
        Cleared.Value = GetCurrentLevel() + 1;
        return Sync();
    }

    // ---- The player's table ----

    /// <summary>The outcome of a request for a table.</summary>
    public enum RequestResult { NetworkUnreachable, ArgumentNullException, NoTable, Ok }

    /// <summary>
    /// Reports cleared levels that the cloud function doesn't know yet, and updates the table. If the function has no table for the player,
    /// the saved one is removed.
    /// </summary>
    public static async Task<RequestResult> Sync()
    {
        TakeOver();
        if (GetCurrentLevel() > (MyInfo?.TrophyCount ?? 0))
        {
            var told = await RequestUpdateChampionsLeagueProgress();
            // The cloud function may have lost the table, or the player may have claimed its reward on another computer. In both cases the
            // game asks below which table the player has now.
            if (told != RequestResult.NoTable && MyInfo is not { IsRewarded: true }) return told;
        }
        return await RequestGetChampionsLeagueTableByUserId();
    }

    /// <summary>Reports how many levels the player has cleared. Sends no request before the first cleared level.</summary>
    public static async Task<RequestResult> RequestUpdateChampionsLeagueProgress()
    {
        if (MyId is not { } me) return RequestResult.ArgumentNullException;
        if (SeasonId is not { } season || GetCurrentLevel() is not (> 0 and var mine)) return RequestResult.NetworkUnreachable;
        return await Request(new UpdateChampionsLeagueProgress(AppName, RootRefPath, me, season, (ushort)Math.Min(mine, ushort.MaxValue)));
    }

    /// <summary>Updates the player's table, or removes the saved one if they have none.</summary>
    public static async Task<RequestResult> RequestGetChampionsLeagueTableByUserId()
    {
        if (MyId is not { } me) return RequestResult.ArgumentNullException;
        var result = await Request(new GetChampionsLeagueTableByUserId(AppName, RootRefPath, me));
        if (result == RequestResult.NoTable) ResetTableInfo();
        return result;
    }

    /// <summary>Loads the table with this id. If the cloud function doesn't have it, the saved table stays.</summary>
    public static Task<RequestResult> RequestGetChampionsLeagueTableByTableId(string id) =>
        Request(new GetChampionsLeagueTableByTableId(AppName, RootRefPath, id));

    static async Task<RequestResult> Request(CloudQuestion<TableResp> question)
    {
        var answer = await Server.Ask(question);
        if (!answer.IsGood) return RequestResult.NetworkUnreachable;
        if (answer.Value.TableInfo is not { } told) return RequestResult.NoTable;
        return Adopt(told) ? RequestResult.Ok : RequestResult.NetworkUnreachable;
    }

    /// <summary>
    /// Saves the table that the cloud function has sent, without rows that have no user id. Returns false if the table itself has no id or
    /// season.
    /// </summary>
    static bool Adopt(ChampionsLeagueTable told)
    {
        if (told is not { UId: { } id, SeasonId: { } season }) return false;
        ChampionsLeagueTableInfo adopted = new(season, id, told.EventStartTime, told.EventEndTime,
            told.Users.Where(user => !string.IsNullOrEmpty(user.UserId)).DistinctBy(user => user.UserId).ToDictionary(user => user.UserId!,
                user => new ChampionsLeagueTableInfo.LeagueUser(user.JoinIndex, user.UserId!, user.TrophyCount, user.UpdateTime,
                    user.IsRewarded)));
        adopted.Save();
        table.Value = adopted;
        return true;
    }

    /// <summary>For developers: adds a player with one trophy to the table. Works only in a test database.</summary>
    public static async Task<bool> AddDummy()
    {
        if (RootRefPath == "" || SeasonId is not { } season) return false;
        string id = $"{Guid.NewGuid()}_dummy";
        await TeamRef.TeamDBController.CreateDummyUser(id, "dummy");
        return (await Server.Ask(new UpdateChampionsLeagueProgress(AppName, RootRefPath, id, season, 1))).IsGood;
    }

    /// <summary>
    /// Removes the saved table, but not the number of cleared levels. If a wrong clock has ended the season too early, the player can go on
    /// with them.
    /// </summary>
    public static void ResetTableInfo()
    {
        table.Value = null;
        ChampionsLeagueTableInfo.ClearTableData();
    }

    /// <summary>
    /// Claims the reward. Returns true once the cloud function has recorded the claim, now or earlier. The reward exchange, a service, then
    /// keeps the reward until the game fetches it.
    /// </summary>
    public static async Task<bool> RequestGetChampionsLeagueReward()
    {
        if (MyId is not { } me || TableInfo is not { } ended) return false;
        var answer = await Server.Ask(new GetChampionsLeagueReward(AppName, RootRefPath, me, ended.seasonId, ended.tableId));
        return answer.IsGood && answer.Value.TableInfo?.Users.Any(user => user.UserId == me && user.IsRewarded) == true;
    }

    /// <summary>Removes the player from the league when the account is deleted.</summary>
    public static async Task<bool> RequestDeleteUser() =>
        MyId is { } me && (await Server.Ask(new DeleteUser(AppName, RootRefPath, me))).IsGood;

    /// <summary>
    /// Removes the saved table and the number of cleared levels. Whatever the cloud function still knows comes back with its next answer.
    /// </summary>
    public static void RemoveAllLocalDatas()
    {
        Cleared.Value = 0;
        ResetTableInfo();
    }
}
