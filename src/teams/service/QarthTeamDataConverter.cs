/*
 * Turns the nullable records of TeamCalls into Team and TeamMember objects, and translates ranks
 * and team types between the game's values and the service's texts. The connector uses ToTeams,
 * ToTeam and ToMember on answers, and TextOf and TypeOf to build requests. Missing texts and lists
 * get defaults, while a record without its id becomes null, which the list conversions filter out.
 */
using System.Collections.Immutable;
using static QarthPlatform.Trovan.Database.TeamCalls;

namespace QarthPlatform.Trovan.Database;

/// <summary>Converts the team service's records to the game's. Records without the ids that other code needs are left out.</summary>
static class QarthTeamDataConverter
{
    public const string BadgeKey = "badgeIndex", HelpKey = "helpCount";

    const int UsualBadge = 1;

    /// <summary>
    /// The index is the rank's number, so the order must match MemberRank: "Leader" is read as 4
    /// and 4 is written as "Leader".
    /// </summary>
    static readonly string[] ranks = ["", "Awaiting", "Member", "Co-Leader", "Leader"];

    public static string TextOf(MemberRank rank) => ranks.ElementAtOrDefault((int)rank) ?? "";

    /// <summary>
    /// IndexOf gives -1 for null or unknown text, which Max raises to 0.
    /// </summary>
    public static MemberRank RankOf(string? text) => (MemberRank)Math.Max(0, Array.IndexOf(ranks, text));

    public static string TypeOf(bool isClosed) => isClosed ? "Private" : "Open";

    /// <summary>
    /// Unusable records are dropped before Take, so they don't use up maxCount. A maxCount of 0 or
    /// less still lets one team through.
    /// </summary>
    public static IReadOnlyList<Team> ToTeams(Teams answer, int maxCount) =>
        [.. (answer.teams ?? []).Select(team => ToTeam(team, answer.capacity)).OfType<Team>().Take(Math.Max(1, maxCount))];

    /// <summary>
    /// ToImmutableDictionary throws if one id comes with two different members, so DistinctBy keeps
    /// the first.
    /// </summary>
    public static Team? ToTeam(TeamInfo answer) => ToTeam(answer.team, answer.capacity) is { } team
        ? team with { Members = (answer.members ?? []).Select(ToMember).OfType<TeamMember>().DistinctBy(member => member.UserId)
            .ToImmutableDictionary(member => member.UserId) }
        : null;

    /// <summary>
    /// The members array is required as well as the id, because its length gives the member count.
    /// </summary>
    static Team? ToTeam(TeamData? data, int capacity) => data is { _id: { Length: > 0 } id, members: not null } ? new(id, data.name ?? "")
    {
        BadgeIndex = NumberOf(data.metaData, BadgeKey, UsualBadge),
        Description = data.description ?? "",
        Country = data.country ?? "",
        MinLevel = data.requiredLevel,
        IsClosed = data.type == TypeOf(true),
        MaxMemberCount = capacity,
        CurrentMemberCount = data.members.Length,
        BlackList = data.blacklist ?? [],
        MetaData = (data.metaData ?? []).ToImmutableDictionary(),
    } : null;

    public static TeamMember? ToMember(TeamMemberData? data) => data is { userID: { Length: > 0 } id }
        ? new(id, data.name ?? "", data.score1, data.score2, NumberOf(data.metaData, HelpKey, 0), data.teamId ?? "", RankOf(data.rank))
        {
            PendingTeamList = data.waitingTeams ?? [],
            MetaData = (data.metaData ?? []).ToImmutableDictionary(),
        } : null;

    /// <summary>
    /// A missing dictionary, a missing key and text that isn't an int, such as "x" or
    /// "99999999999", all give the fallback.
    /// </summary>
    static int NumberOf(Dictionary<string, string>? data, string key, int otherwise) =>
        int.TryParse(data?.GetValueOrDefault(key), out int number) ? number : otherwise;
}
