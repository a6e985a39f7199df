/*
 * Defines what is sent to the team service, what comes back, and how refusals become error codes.
 * Each request is a record derived from TeamCall, which binds its path to the type of its answer.
 * The connector creates the request, fills in the session key and sends it, then passes request
 * and answer to ErrorOf. That method looks up the path and reason in the errors table, so a new
 * request needs its own entries there, or its refusals all end up as UnknownError.
 */
using System.Collections.Immutable;
using static QarthPlatform.Trovan.DBErrorCode;

namespace QarthPlatform.Trovan.Database;

/// <summary>A request to the team service.</summary>
abstract record TeamCall<T>(string Path) : JsonCall<T>("trovan", Path, "trovanUrl")
{
    /// <summary>
    /// Whether the service has explicitly confirmed the request. Anything else counts as a failure, as the player pays for founding a team.
    /// </summary>
    protected override bool IsSuccess(string result) => result == "success";

    // Leaves out the session key, as this text may get into a log.
    public sealed override string ToString() => Path;
}

/// <summary>
/// All requests to the team service, and their answers. The service prescribes the names and the order of the records' properties.
/// </summary>
static class TeamCalls
{
    /// <summary>
    /// The teams in the answer carry only an array of strings for their members. The members' ranks
    /// and scores come with TeamReadInfo.
    /// </summary>
    public sealed record TeamList(string country, string search) : TeamCall<Teams>("/teams/list");

    /// <summary>
    /// The arguments are passed by position, and requiredLevel, score1 and score2 are ints in a
    /// row, so swapping two of them would compile and send wrong values. The connector passes the
    /// locale as country, the level as score1 and the crown as score2.
    /// </summary>
    public sealed record TeamCreate(string userName, string country, string name, string description, string type, int requiredLevel,
        int score1, int score2, string? apikey, ImmutableDictionary<string, string> metaData) : TeamCall<Created>("/teams/create")
    {
        /// <summary>
        /// Among the team requests, this is the only one that overrides the setting; the others use
        /// the one from JsonCall.
        /// </summary>
        internal override bool SavesFirst => true;
    }

    /// <summary>
    /// No field is optional, so a caller that changes one of them must supply the others, too. The
    /// team's name and country aren't part of the request and can't be changed with it.
    /// </summary>
    public sealed record TeamUpdate(string teamId, string description, string type, int requiredLevel, string? apikey,
        ImmutableDictionary<string, string> metaData) : TeamCall<object>("/teams/update");

    public sealed record TeamReadInfo(string teamId) : TeamCall<TeamInfo>("/teams/read");

    /// <summary>
    /// The scores are the player's level and crown, as in TeamCreate. Refusals that depend on the
    /// team have codes of their own: TeamIsFull, KickedMemberID and LevelIsNotEnough.
    /// </summary>
    public sealed record MemberCreate(string teamId, string name, int score1, int score2, string? apikey)
        : TeamCall<object>("/teams/members/create");

    /// <summary>
    /// Carries the user's name along with the scores, so a new name reaches the team by the same
    /// request.
    /// </summary>
    public sealed record MemberScoreUpdate(string targetUserId, string userName, string teamId, int score1, int score2, string? apikey)
        : TeamCall<object>("/teams/members/updateScore");

    /// <summary>
    /// The rank must be one of the service's texts, which TextOf supplies. A change of rank can
    /// also fail with TeamIsFull.
    /// </summary>
    public sealed record MemberRankUpdate(string targetUserId, string teamId, string rank, string? apikey)
        : TeamCall<object>("/teams/members/updateRank");

    /// <summary>
    /// Has no apikey property, but the connector's Ask still refuses to send it without a session
    /// key.
    /// </summary>
    public sealed record MemberMetaDataUpdate(string targetUserId, string teamId, ImmutableDictionary<string, string> metaData)
        : TeamCall<object>("/teams/members/updateMetaData");

    /// <summary>
    /// The deleteType is "Leave" when players remove themselves and "Kick" when they remove
    /// somebody else. The target's id must fit it: the connector passes the player's own id for
    /// "Leave".
    /// </summary>
    public sealed record MemberDelete(string targetUserId, string teamId, string deleteType, string? apikey)
        : TeamCall<object>("/teams/members/delete");

    public sealed record MyMemberRead() : TeamCall<MemberInfo>("/teams/members/read")
    {
        /// <summary>
        /// The request has no parameters, so its body is a fixed, empty JSON object.
        /// </summary>
        internal override string Body() => "{}";
    }

    public sealed record RefuseJoin(string targetUserId, string teamId) : TeamCall<object>("/teams/members/refuseJoin");

    /// <summary>
    /// The one capacity applies to all teams in the list; the converter copies it into each team's
    /// MaxMemberCount. Both the array and its elements can be null.
    /// </summary>
    public sealed record Teams(int capacity, TeamData?[]? teams);

    public sealed record Created(string? teamId);

    /// <summary>
    /// The member count comes from the team's own members array, not from the detailed list here,
    /// so the two can differ if the converter drops a record.
    /// </summary>
    public sealed record TeamInfo(int capacity, TeamData? team, TeamMemberData?[]? members);

    public sealed record MemberInfo(TeamMemberData? member);

    /// <summary>
    /// The nullable properties may be missing from an answer. The converter insists on _id and
    /// members, and replaces the others with defaults. Any type other than exactly "Private",
    /// including null, is read as an open team.
    /// </summary>
    public sealed record TeamData(string? _id, string? name, string? country, int requiredLevel, string? type, string[]? members,
        string[]? blacklist, Dictionary<string, string>? metaData, string? description);

    /// <summary>
    /// Only userID is indispensable. A missing or unknown rank becomes 0, and a missing teamId or
    /// name becomes an empty text.
    /// </summary>
    public sealed record TeamMemberData(string? teamId, string? userID, string? name, string? rank, int score1, int score2,
        Dictionary<string, string>? metaData, string[]? waitingTeams);

    /// <summary>
    /// The errors by a request's path and the reason in the answer. The same reason means different errors for different requests.
    /// </summary>
    static readonly Dictionary<(string Path, string Reason), DBErrorCode> errors = new()
    {
        [("/teams/list", "Invalid input")] = InvalidInput,
        [("/teams/create", "Invalid input")] = InvalidInput,
        [("/teams/create", "Error Some teams have already joined")] = AlreadyHasJoinedTeam,
        [("/teams/create", "Error in Create New Team")] = ServerError,
        [("/teams/update", "invalid input")] = InvalidInput,
        [("/teams/update", "user not found")] = NotExistUserID,
        [("/teams/update", "not authorized")] = NoAuthority,
        [("/teams/update", "team id not matched")] = NotExistTeamID,
        [("/teams/update", "Error updateTeam")] = ServerError,
        [("/teams/read", "Invalid input")] = InvalidInput,
        [("/teams/read", "Team Not Found")] = NotExistTeamID,
        [("/teams/members/create", "invalid input")] = InvalidInput,
        [("/teams/members/create", "invalid type (Open or Private)")] = InvalidInput,
        [("/teams/members/create", "x-consumer-username is null")] = NotExistUserID,
        [("/teams/members/create", "team not found")] = NotExistTeamID,
        [("/teams/members/create", "There is a limit on the number of team members.")] = TeamIsFull,
        [("/teams/members/create", "already a registered member.")] = AlreadyExistUID,
        [("/teams/members/create", "user is included in the blacklist.")] = KickedMemberID,
        [("/teams/members/create", "user level smaller than the required level")] = LevelIsNotEnough,
        [("/teams/members/create", "error in createMember")] = ServerError,
        [("/teams/members/updateScore", "invalid input")] = InvalidInput,
        [("/teams/members/updateScore", "team not found")] = NotExistTeamID,
        [("/teams/members/updateScore", "user not found")] = NotExistUserID,
        [("/teams/members/updateScore", "error in updateMemberScore")] = ServerError,
        [("/teams/members/updateRank", "invalid input")] = InvalidInput,
        [("/teams/members/updateRank", "invalid input : Only Member or Co-Leader can be entered in the rank field")] = InvalidInput,
        [("/teams/members/updateRank", "team not found")] = NotExistTeamID,
        [("/teams/members/updateRank", "There is a limit on the number of team members.")] = TeamIsFull,
        [("/teams/members/updateRank", "user not found")] = NotExistUserID,
        [("/teams/members/updateRank", "not authorized")] = NoAuthority,
        [("/teams/members/updateRank", "already a registered member.")] = AlreadyHasJoinedTeam,
        [("/teams/members/updateRank", "not a member of the team.")] = UserNotJoinTeam,
        [("/teams/members/updateRank", "error in updateMemberRank")] = ServerError,
        [("/teams/members/updateMetaData", "invalid input")] = InvalidInput,
        [("/teams/members/updateMetaData", "user not found")] = NotExistUserID,
        [("/teams/members/updateMetaData", "error in updateMemberMetaData")] = ServerError,
        [("/teams/members/delete", "invalid input")] = InvalidInput,
        [("/teams/members/delete", "not authorized")] = NoAuthority,
        [("/teams/members/delete", "user not found.")] = NotExistUserID,
        [("/teams/members/delete", "error in deleteMember")] = ServerError,
        [("/teams/members/delete", "error in getTeamScoreByMembers")] = ServerError,
        [("/teams/members/read", "invalid input")] = InvalidInput,
        [("/teams/members/read", "user not found.")] = NotExistUserID,
        [("/teams/members/read", "error in readMember")] = ServerError,
        [("/teams/members/refuseJoin", "invalid input")] = InvalidInput,
        [("/teams/members/refuseJoin", "not authorized")] = NoAuthority,
        [("/teams/members/refuseJoin", "not awaiting user")] = NotAwaitingUser,
        [("/teams/members/refuseJoin", "server error")] = ServerError,
    };

    /// <summary>
    /// Only a refusal has a reason worth looking up; other trouble gives UnknownError at once. Path
    /// and reason must match an entry exactly, including case and full stops: "user not found." is
    /// known for deleting a member, "user not found" for updating a score. The path decides, too:
    /// "already a registered member." means AlreadyExistUID when joining, but AlreadyHasJoinedTeam
    /// when a rank is changed.
    /// </summary>
    public static DBErrorCode ErrorOf<T>(TeamCall<T> call, Answer<T> answer) =>
        answer.IsGood ? None : answer.Trouble == Trouble.Refused
            ? errors.GetValueOrDefault((call.Path, answer.Reason), UnknownError) : UnknownError;
}
