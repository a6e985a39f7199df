/*
 * Ties each call of the league to the record of its answer. A call derives from CloudQuestion,
 * whose type argument names the answer and whose path is the shared root plus the function's name.
 * The parameters are the fields of the message, so reordering or retyping one changes what the
 * other side reads.
 */
using Zephra;

namespace QarthModule.ChampionsLeague;

/// <summary>The calls to the league's cloud functions, and their answers. Times are milliseconds since 1970.</summary>
public static class ChampionsLeagueProtocol
{
    const string Root = "/championsLeague_v2/";

    public sealed record GetChampionsLeague(string? appName, string? dbRootRefPath)
        : CloudQuestion<GetChampionsLeagueResp>(Root + "getChampionsLeague");

    public sealed record GetChampionsLeagueTableByUserId(string? appName, string? dbRootRefPath, string? userId)
        : CloudQuestion<TableResp>(Root + "getChampionsLeagueTableByUserId");

    public sealed record GetChampionsLeagueTableByTableId(string? appName, string? dbRootRefPath, string? tableId)
        : CloudQuestion<TableResp>(Root + "getChampionsLeagueTableByTableId");

    /// <summary>
    /// The trophy count is a ushort, so it can't go below 0 or above 65535.
    /// </summary>
    public sealed record UpdateChampionsLeagueProgress(string? appName, string? dbRootRefPath, string? userId, string? seasonId,
        ushort trophyCount)
        : CloudQuestion<TableResp>(Root + "updateChampionsLeagueProgress");

    public sealed record GetChampionsLeagueReward(string? appName, string? dbRootRefPath, string? userId, string? seasonId, string? tableId)
        : CloudQuestion<RewardResp>(Root + "getChampionsLeagueReward")
    {
        /// <summary>
        /// Overrides the default of false: the game has to flush its data to disk before this call
        /// goes out.
        /// </summary>
        public override bool SavesFirst => true;
    }

    public sealed record DeleteUser(string? appName, string? dbRootRefPath, string? userId)
        : CloudQuestion<DeleteUserResp>(Root + "deleteUser");

    public sealed record GetChampionsLeagueResp(string? SeasonId, long EventStartTime, long EventEndTime, ushort EnterableLevel,
        ushort LastLevel, Level[] LevelList, Reward[] RewardList, ushort[] LevelDifficultyDistribution);

    public sealed record Level(ushort TargetLevel, byte ModifiedMoveCount, byte Difficulty);

    public sealed record Reward(string? ItemId, int Count);

    public sealed record TableResp(ChampionsLeagueTable? TableInfo);

    /// <summary>
    /// The type allows a null table even if IsSuccess is true, so test both.
    /// </summary>
    public sealed record RewardResp(bool IsSuccess, ChampionsLeagueTable? TableInfo);

    public sealed record DeleteUserResp;

    /// <summary>
    /// Records compare arrays by reference, so two tables with equal users in separate arrays
    /// aren't equal.
    /// </summary>
    public sealed record ChampionsLeagueTable(string? UId, string? SeasonId, long EventStartTime, long EventEndTime,
        ChampionsLeagueUser[] Users);

    public sealed record ChampionsLeagueUser(byte JoinIndex, string? UserId, ushort TrophyCount, long UpdateTime, bool IsRewarded);
}
