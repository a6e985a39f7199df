using Newtonsoft.Json.Linq;

namespace Zephra;

/// A season of the race, as the service describes it.
public sealed record RankingDocument(string? rankingId, int seasonNumber, string? rankingType, DateTime endTime, DateTime lastTimeToJoin,
    bool isJoinable, int[]? tierClassificationInfo, Dictionary<string, Dictionary<string, int>>? rewardInfo, JObject? metaData)
{
    internal const int UsualGoal = 15;

    const string Key = "zephra-race1-";

    /// The service may also list other kinds of races.
    public bool IsTarget => rankingType == "race" && rankingId == $"{Key}{seasonNumber}";

    /// A group's season may not be listed any more.
    internal static bool IsTargetOf(string? rankingId) => rankingId?.StartsWith(Key, StringComparison.Ordinal) == true;

    /// How many cleared levels lead across the line.
    public int GetMaxScore() =>
        metaData?["goal"] is JValue { Type: JTokenType.Integer } goal && (int)goal is > 1 and var levels ? levels : UsualGoal;

    /// By the levels that the player has cleared so far, from 1.
    public int GetTier(int level) => 1 + (tierClassificationInfo ?? []).TakeWhile(bound => level >= bound).Count();

    /// The least levels that earn somebody of that tier a prize.
    public int GetMinimumScore(int tier) =>
        int.TryParse($"{(metaData?["minimumLevelToClaimReward"] as JObject)?[$"{tier}"]}", out int levels) ? levels : UsualGoal;

    public IReadOnlyDictionary<string, int> GetReward(int rank) => rewardInfo?.GetValueOrDefault($"{rank}") ?? [];
}
