using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>A leaderboard as it's shown, the leader first. `Datas` is null if the service hasn't sent its rows.</summary>
public sealed record PellorItemDataCollection(IReadOnlyList<LeaderboardRow>? Datas)
{
    /// <summary>The plain team badge, for players without a team.</summary>
    const int NoBadge = -1;

    /// <summary>The row of the player or of their team, or null if it isn't on the leaderboard.</summary>
    public LeaderboardRow? MyItemData => Datas?.LastOrDefault(row => row.IsMine);

    public bool HasData => Datas != null;

    public bool HasRank => MyItemData != null;

    /// <summary>Sorts the rows by level, round and name, and leaves out invalid ones.</summary>
    internal static PellorItemDataCollection OfPlayers(IEnumerable<PellorHelper.Player?>? rows) => new(rows == null ? null :
    [
        .. rows.OfType<PellorHelper.Player>().Where(row => !string.IsNullOrEmpty(row.userId))
            .OrderByDescending(row => row.score1).ThenByDescending(row => row.score2)
            .ThenBy(row => row.name, StringComparer.OrdinalIgnoreCase)
            .Select(row =>
            {
                var team = row.metaData?["teamInfo"] as JObject;
                string? id = Text(team?["teamId"]);
                if (id == null) team = null;
                return new LeaderboardRow(row.userId!, string.IsNullOrEmpty(row.name) ? "AnonymousPlayer" : row.name, id,
                    Text(team?["teamName"]), Badge(team?["metaData"]) ?? NoBadge, row.score1, row.score2,
                    row.userId == KaironHelper.UserId);
            }),
    ]);

    internal static PellorItemDataCollection OfTeams(IEnumerable<PellorHelper.Team?>? rows) => new(rows == null ? null :
    [
        .. rows.OfType<PellorHelper.Team>().Where(row => !string.IsNullOrEmpty(row.teamId))
            .OrderByDescending(row => row.score).ThenBy(row => row.name, StringComparer.OrdinalIgnoreCase)
            .Select(row => new LeaderboardRow(row.teamId!, row.name ?? "", row.teamId, null, Badge(row.metaData) ?? 0, row.score,
                row.memberCount, row.teamId == PellorHelper.ExFunctions?.MyTeamId)),
    ]);

    static string? Text(JToken? value) => value is JValue { Value: not null } text && $"{text}" is { Length: > 0 } written ? written : null;

    static int? Badge(JToken? data) => data is JObject known && int.TryParse(Text(known["badgeIndex"]), out int badge) ? badge : null;
}
