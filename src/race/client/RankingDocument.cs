using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>A season of the race, as the service describes it.</summary>
public sealed record RankingDocument(string? rankingId, int seasonNumber, string? rankingType, DateTime endTime, DateTime lastTimeToJoin,
    bool isJoinable, int[]? tierClassificationInfo, Dictionary<string, Dictionary<string, int>>? rewardInfo, JObject? metaData)
{
    internal const int UsualGoal = 15;

    /// <summary>Whether the season is still running.</summary>
    public bool isAlive { get; init; } = true;

    public DateTime startTime { get; init; }

    // ---- Only for other kinds of races ----

    public DateTime lastTimeToCreateTable { get; init; }
    public Dictionary<string, int>? groupSizeInfo { get; init; }
    public Dictionary<string, string>? tierGroupMap { get; init; }
    public Dictionary<string, int>? tierGroupCapacityMap { get; init; }

    /// <summary>Returns the number of cleared levels that finishes the race.</summary>
    public int GetMaxScore() =>
        metaData?["goal"] is JValue { Type: JTokenType.Integer } goal && (int)goal is > 1 and var levels ? levels : UsualGoal;

    /// <summary>Returns the tier for a number of cleared levels. The lowest tier is 1.</summary>
    public int GetTier(int level) => 1 + (tierClassificationInfo ?? []).TakeWhile(bound => level >= bound).Count();

    /// <summary>Returns the lowest score for which a racer of this tier gets a reward.</summary>
    public int GetMinimumScore(int tier) =>
        int.TryParse($"{(metaData?["minimumLevelToClaimReward"] as JObject)?[$"{tier}"]}", out int levels) ? levels : UsualGoal;

    public IReadOnlyDictionary<string, int> GetReward(int rank) => rewardInfo?.GetValueOrDefault($"{rank}") ?? [];
}
