using Newtonsoft.Json.Linq;
using QarthPlatform.Trovan;

namespace Zephra;

/// <summary>The boards on which players compare themselves, as they're shown.</summary>
public static class LeaderboardDataHelper
{
    /// <summary>A player without a team wears a plain one.</summary>
    const int NoBadge = -1;

    /// <summary>The player's name, team and badge, as the boards know them.</summary>
    static readonly PerPlayer<(string, string, int)> shown = new();

    static LeaderboardDataHelper() => Controller.OnMyDataValueChanged += static () =>
    {
        var now = (Controller.MyData.Name, Controller.TeamData.UId, Controller.TeamData.BadgeIndex);
        if (now == shown.Value) return;
        shown.Value = now;
        PellorHelper.ReserveUpdateAllCaches();
    };

    static TeamDBController Controller => TeamDBController.Instance;

    /// <summary>Once, when the game starts.</summary>
    public static void Register()
    {
        Templates.Add(nameof(LeaderboardItem), LeaderboardItem.Build);
        KaironHelper.OnCompleteSocialLogin += static (result, _) =>
        {
            if (result is LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin) PellorHelper.ReserveUpdateAllCaches();
        };
        UserNickNameManager.Add(UserNickNameManager.Keeper.Leaderboard,
            new(static () => null, static name => KaironHelper.IsReady ? UploadAsync(name) : Task.FromResult(false)));
    }

    /// <summary>
    /// The player's own row follows every level that he clears. If he comes from a game with more levels, he keeps the row that he got
    /// there.
    /// </summary>
    public static void UploadPlayerData()
    {
        if (Root.Data.gameData.record.currentLevelIndex <= Root.Data.pack.levelRecords.Count)
            UploadAsync(UserNickNameManager.GetExistingName()).Forget();
    }

    internal static Task<bool> UploadAsync(string name) =>
        PellorHelper.UploadPlayerData(name, Root.Data.gameData.record.currentLevelIndex, GoldenCupManager.GetCurrentRoundIndex());

    /// <summary>Null where nobody answers.</summary>
    public static async Task<IReadOnlyList<LeaderboardRow>?> GetLeaderboardData(LeaderboardGroup group, bool isLocal)
    {
        switch (group)
        {
            case LeaderboardGroup.Players:
                return await PellorHelper.GetPlayers() is { } players ? Players(isLocal ? players.local : players.global) : null;
            case LeaderboardGroup.Team:
                return await PellorHelper.GetTeams() is { } teams ? Teams(isLocal ? teams.local : teams.global) : null;
            default:
                return await PellorHelper.GetFriends() is { } friends ? Players(friends.friends) : null;
        }
    }

    /// <summary>By level, round and name. Rows that make no sense are left out.</summary>
    internal static IReadOnlyList<LeaderboardRow> Players(IEnumerable<PellorHelper.Player?>? rows) =>
    [
        .. (rows ?? []).OfType<PellorHelper.Player>().Where(row => !string.IsNullOrEmpty(row.userId))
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
    ];

    internal static IReadOnlyList<LeaderboardRow> Teams(IEnumerable<PellorHelper.Team?>? rows) =>
    [
        .. (rows ?? []).OfType<PellorHelper.Team>().Where(row => !string.IsNullOrEmpty(row.teamId))
            .OrderByDescending(row => row.score).ThenBy(row => row.name, StringComparer.OrdinalIgnoreCase)
            .Select(row => new LeaderboardRow(row.teamId!, row.name ?? "", row.teamId, null, Badge(row.metaData) ?? 0, row.score,
                row.memberCount, row.teamId == Controller.TeamData.UId)),
    ];

    static string? Text(JToken? value) => value is JValue { Value: not null } text && $"{text}" is { Length: > 0 } written ? written : null;

    static int? Badge(JToken? data) => data is JObject known && int.TryParse(Text(known["badgeIndex"]), out int badge) ? badge : null;
}
