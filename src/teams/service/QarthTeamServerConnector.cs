/*
 * Sends the player's team requests and turns the answers into error codes, teams and members. Each
 * request goes through Ask, which checks the session key, sends the call and has ErrorOf judge the
 * answer. The reading methods then convert the value with QarthTeamDataConverter, while the
 * changing ones use Do, which keeps only the error. The player's own ids, level and crown are read
 * from the host when a method is called, so they must be up to date by then.
 */
using System.Collections.Immutable;
using static QarthPlatform.Trovan.Database.TeamCalls;

namespace QarthPlatform.Trovan.Database;

/// <summary>The client of the team service. Every request returns a result, never an exception.</summary>
sealed class QarthTeamServerConnector(Trovan host)
{
    public async Task<DBResult<IReadOnlyList<Team>>> GetTeamList(string country, string search, int maxCount)
    {
        var (error, answer) = await Ask(new TeamList(country, search));
        // The answer is null if there was no session key, for example. The caller then gets an
        // empty list beside the error.
        return new(error, answer == null ? [] : QarthTeamDataConverter.ToTeams(answer, maxCount));
    }

    public async Task<DBResult<Team>> GetTeamInfo(string teamId)
    {
        var (error, answer) = await Ask(new TeamReadInfo(teamId));
        if (error != DBErrorCode.None) return new(error, Team.None);
        // A team that the converter rejects, such as one without an id, becomes UnknownError, so
        // it isn't reported as found.
        return QarthTeamDataConverter.ToTeam(answer!) is { } team ? new(team) : new(DBErrorCode.UnknownError, Team.None);
    }

    public async Task<DBResult<TeamMember?>> GetMyTeamMemberInfo()
    {
        var (error, answer) = await Ask(new MyMemberRead());
        if (error != DBErrorCode.None) return new(error, null);
        // An answer without a member, or with one that lacks its id, also counts as an error here.
        return QarthTeamDataConverter.ToMember(answer!.member) is { } member ? new(member) : new(DBErrorCode.UnknownError, null);
    }

    /// <summary>
    /// Do drops the new team's id from the answer, so the caller learns only whether the team was
    /// founded.
    /// </summary>
    public Task<DBErrorCode> CreateTeam(string name, string description, bool isClosed, int minLevel,
        ImmutableDictionary<string, string> metaData) =>
        Do(new TeamCreate(host.MyUserName, host.CurrentLocale, name, description, QarthTeamDataConverter.TypeOf(isClosed), minLevel,
            host.Level, host.Crown, host.SessionKey, metaData));

    public Task<DBErrorCode> UpdateTeam(string description, bool isClosed, int minLevel, ImmutableDictionary<string, string> metaData) =>
        Do(new TeamUpdate(host.MyTeamId, description, QarthTeamDataConverter.TypeOf(isClosed), minLevel, host.SessionKey, metaData));

    public Task<DBErrorCode> Join(string teamId) => Do(new MemberCreate(teamId, host.MyUserName, host.Level, host.Crown, host.SessionKey));

    /// <summary>
    /// Leave and Kick share one request and its error table. They differ in the target's id and the
    /// deleteType.
    /// </summary>
    public Task<DBErrorCode> Leave() => Do(new MemberDelete(host.MyUserId, host.MyTeamId, "Leave", host.SessionKey));

    public Task<DBErrorCode> Kick(string memberId) => Do(new MemberDelete(memberId, host.MyTeamId, "Kick", host.SessionKey));

    /// <summary>
    /// The rank travels as text, so 3 is sent as "Co-Leader". If the service refuses a rank other
    /// than Member or Co-Leader, the result is InvalidInput.
    /// </summary>
    public Task<DBErrorCode> UpdateRank(string memberId, MemberRank rank) =>
        Do(new MemberRankUpdate(memberId, host.MyTeamId, QarthTeamDataConverter.TextOf(rank), host.SessionKey));

    public Task<DBErrorCode> RefuseJoin(string userId) => Do(new RefuseJoin(userId, host.MyTeamId));

    /// <summary>Sends the player's current name, level and round of the golden cup.</summary>
    public Task<DBErrorCode> UpdateMe() =>
        Do(new MemberScoreUpdate(host.MyUserId, host.MyUserName, host.MyTeamId, host.Level, host.Crown, host.SessionKey));

    public Task<DBErrorCode> UpdateMetaData(ImmutableDictionary<string, string> metaData) =>
        Do(new MemberMetaDataUpdate(host.MyUserId, host.MyTeamId, metaData));

    async Task<DBErrorCode> Do<T>(TeamCall<T> call) => (await Ask(call)).Error;

    async Task<(DBErrorCode Error, T? Answer)> Ask<T>(TeamCall<T> call)
    {
        // Without a key nothing is sent. This also stops requests that were built with a null
        // apikey just before.
        if (host.SessionKey is not { } key) return (DBErrorCode.UnknownError, default);
        var answer = await Server.Ask(call with { SessionKey = key });
        var error = ErrorOf(call, answer);
        if (error != DBErrorCode.None) Debugger.Info($"{call}: {error} {answer.Reason}");
        // The value is passed on even beside an error, so callers must check the error before they
        // rely on it.
        return (error, answer.Value);
    }
}
