using static QarthModule.ChampionsLeague.ChampionsLeagueProtocol;

namespace QarthModule.ChampionsLeague;

/// <summary>
/// The player in the league: the season, his table, and how many of its levels he has cleared. Levels that he clears while the services
/// can't be reached are kept and told later.
/// </summary>
public static class ChampionsLeagueManager
{
    /// <summary>
    /// Where the function keeps its data; developers have databases of their own. What is remembered of each is kept apart.
    /// </summary>
    internal static string RootRefPath => LoadingHandler.TestDBName;

    static readonly Kept<string> owner = new("CL_Owner", "");
    static readonly Kept<int> cleared = new("clLevel_");

    static readonly PerPlayer<ChampionsLeagueInfo?> league = new(ChampionsLeagueInfo.Load);
    static readonly PerPlayer<ChampionsLeagueTableInfo?> table = new(ChampionsLeagueTableInfo.Load);
    static readonly PerPlayer<string?> myId = new();

    static int listener;

    /// <summary>A season is known now, from this computer or from the function.</summary>
    public static event Action<ChampionsLeagueInfo>? OnLeagueInfoUpdated;

    /// <summary>Null until it was known once.</summary>
    public static ChampionsLeagueInfo? LeagueInfo => MyId == null ? null : league.Value;

    /// <summary>
    /// Null while the player hasn't cleared a level in the season. After its end it stays until he has his prize. One that hasn't begun was
    /// joined while the clock was wrong.
    /// </summary>
    public static ChampionsLeagueTableInfo? TableInfo =>
        IsMine && table.Value is { } mine && ServerTimeManager.IsCredible(mine.StartTime) ? mine : null;

    static string AppName => PlatformContext.AppID;

    /// <summary>What the league calls the player; null until he's logged in.</summary>
    public static string? MyId { get => myId.Value ??= KaironHelper.UserId; internal set => myId.Value = value; }

    /// <summary>False where what is remembered belongs to another player.</summary>
    static bool IsMine => MyId != null && owner[RootRefPath].Value == MyId;

    public static ChampionsLeagueTableInfo.LeagueUser? MyInfo => MyId is { } me ? TableInfo?.users.GetValueOrDefault(me) : null;

    /// <summary>By place, from the first one; null without a season.</summary>
    public static IReadOnlyList<ChampionsReward>? GetRewards() => LeagueInfo?.rewards;

    static string? SeasonId => TableInfo?.seasonId ?? LeagueInfo?.seasonId;

    // ---- The season ----

    /// <summary>Takes the season that is remembered, or else the one that the function tells.</summary>
    public static async Task LoadLeagueInfo()
    {
        if (LeagueInfo?.Contains(ServerTimeManager.UtcNow) == true) AwaitEnd();
        else await RequestGetChampionsLeague();
        if (TableInfo is { } mine) await RequestGetChampionsLeagueTableByTableId(mine.tableId);
        TimerManager.RemoveListener(listener);
        listener = TimerManager.AddListener(TimerType.ChampionsLeagueEnd, TimerEventType.TimerEnd,
            static (_, _) => RequestGetChampionsLeague().Forget());
    }

    /// <summary>From now on what is remembered is this player's.</summary>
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

    /// <summary>Levels that he has cleared in the season, here or on another device. Once it's over, only his table knows them.</summary>
    public static int GetCurrentLevel() => IsMine && (TableInfo != null || LeagueInfo?.Contains(ServerTimeManager.UtcNow) == true)
        ? Math.Max(Cleared.Value, MyInfo?.TrophyCount ?? 0) : 0;

    static Kept<int> Cleared => cleared[$"{RootRefPath}_{SeasonId}"];

    public static Task<RequestResult> LevelClear()
    {
        TakeOver();
        Cleared.Value = GetCurrentLevel() + 1;
        return Sync();
    }

    // ---- His table ----

    /// <summary>What came of a request for a table.</summary>
    public enum RequestResult { NetworkUnreachable, ArgumentNullException, NoTable, Ok }

    /// <summary>
    /// Tells what the function hasn't heard yet, and brings the table up to date. Where it has none for him, the player's is over.
    /// </summary>
    public static async Task<RequestResult> Sync()
    {
        TakeOver();
        if (GetCurrentLevel() > (MyInfo?.TrophyCount ?? 0))
        {
            var told = await RequestUpdateChampionsLeagueProgress();
            // A table that the function has lost takes no more of them, nor one whose prize he has fetched at another computer.
            if (told != RequestResult.NoTable && MyInfo is not { IsRewarded: true }) return told;
        }
        return await RequestGetChampionsLeagueTableByUserId();
    }

    /// <summary>Tells how many levels the player has cleared. Before the first one nobody is asked.</summary>
    public static async Task<RequestResult> RequestUpdateChampionsLeagueProgress()
    {
        if (MyId is not { } me) return RequestResult.ArgumentNullException;
        if (SeasonId is not { } season || GetCurrentLevel() is not (> 0 and var mine)) return RequestResult.NetworkUnreachable;
        return await Request(
            new UpdateChampionsLeagueProgress(AppName, RootRefPath, me, season, (ushort)Math.Min(mine, ushort.MaxValue)));
    }

    /// <summary>Brings the player's table up to date, or forgets it where he has none.</summary>
    public static async Task<RequestResult> RequestGetChampionsLeagueTableByUserId()
    {
        if (MyId is not { } me) return RequestResult.ArgumentNullException;
        var result = await Request(new GetChampionsLeagueTableByUserId(AppName, RootRefPath, me));
        if (result == RequestResult.NoTable) ResetTableInfo();
        return result;
    }

    /// <summary>Brings a table up to date. Where there's none by that id, the player keeps the one that he knows.</summary>
    public static Task<RequestResult> RequestGetChampionsLeagueTableByTableId(string id) =>
        Request(new GetChampionsLeagueTableByTableId(AppName, RootRefPath, id));

    static async Task<RequestResult> Request(CloudQuestion<TableResp> question)
    {
        var answer = await Server.Ask(question);
        if (!answer.IsGood) return RequestResult.NetworkUnreachable;
        if (answer.Value.TableInfo is not { } told) return RequestResult.NoTable;
        return Adopt(told) ? RequestResult.Ok : RequestResult.NetworkUnreachable;
    }

    /// <summary>Rows that nobody can be known by are left out. False where that's the table itself.</summary>
    static bool Adopt(ChampionsLeagueTable told)
    {
        if (told is not { UId: { } id, SeasonId: { } season }) return false;
        ChampionsLeagueTableInfo adopted = new(season, id, told.EventStartTime, told.EventEndTime,
            told.Users.Where(user => !string.IsNullOrEmpty(user.UserId))
            .DistinctBy(user => user.UserId).ToDictionary(user => user.UserId!,
                user => new ChampionsLeagueTableInfo.LeagueUser(user.JoinIndex, user.UserId!, user.TrophyCount, user.UpdateTime,
                    user.IsRewarded)));
        adopted.Save();
        table.Value = adopted;
        return true;
    }

    /// <summary>For developers: somebody sits down at the player's table with a first trophy. Only in a developers' database.</summary>
    public static async Task<bool> AddDummy()
    {
        if (RootRefPath == "" || SeasonId is not { } season) return false;
        string id = $"{Guid.NewGuid()}_dummy";
        await TeamRef.TeamDBController.CreateDummyUser(id, "dummy");
        return (await Server.Ask(new UpdateChampionsLeagueProgress(AppName, RootRefPath, id, season, 1))).IsGood;
    }

    /// <summary>Forgets the table. The levels of a season that goes on still count: a wrong clock had ended it.</summary>
    public static void ResetTableInfo()
    {
        table.Value = null;
        ChampionsLeagueTableInfo.ClearTableData();
    }

    /// <summary>
    /// True once the function has noted that the player has his prize, now or before: it lies in the reward exchange then.
    /// </summary>
    public static async Task<bool> RequestGetChampionsLeagueReward()
    {
        if (MyId is not { } me || TableInfo is not { } ended) return false;
        var answer = await Server.Ask(new GetChampionsLeagueReward(AppName, RootRefPath, me, ended.seasonId, ended.tableId));
        return answer.IsGood && answer.Value.TableInfo?.Users.Any(user => user.UserId == me && user.IsRewarded) == true;
    }

    /// <summary>Removes the player from the league, when his account ends.</summary>
    public static async Task<bool> RequestDeleteUser() =>
        MyId is { } me && (await Server.Ask(new DeleteUser(AppName, RootRefPath, me))).IsGood;

    /// <summary>Forgets his levels and his table. What the function still knows of them comes back from there.</summary>
    public static void RemoveAllLocalDatas()
    {
        Cleared.Value = 0;
        ResetTableInfo();
    }
}
