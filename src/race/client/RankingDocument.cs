using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>A season of the race, as the service describes it.</summary>
public sealed record RankingDocument(string? rankingId, int seasonNumber, string? rankingType, DateTime endTime, DateTime lastTimeToJoin,
    bool isJoinable, int[]? tierClassificationInfo, Dictionary<string, Dictionary<string, int>>? rewardInfo, JObject? metaData)
{
    internal const int UsualGoal = 15;

    /// <summary>The season goes on.</summary>
    public bool isAlive { get; init; } = true;

    public DateTime startTime { get; init; }

    // ---- Other kinds of race may go by these ----

    public DateTime lastTimeToCreateTable { get; init; }
    public Dictionary<string, int>? groupSizeInfo { get; init; }
    public Dictionary<string, string>? tierGroupMap { get; init; }
    public Dictionary<string, int>? tierGroupCapacityMap { get; init; }

    /// <summary>How many cleared levels lead across the line.</summary>
    public int GetMaxScore() =>
        metaData?["goal"] is JValue { Type: JTokenType.Integer } goal && (int)goal is > 1 and var levels ? levels : UsualGoal;

    /// <summary>By the levels that the player has cleared so far, from 1.</summary>
    public int GetTier(int level) => 1 + (tierClassificationInfo ?? []).TakeWhile(bound => level >= bound).Count();

    /// <summary>The least levels that earn somebody of that tier a prize.</summary>
    public int GetMinimumScore(int tier) =>
        int.TryParse($"{(metaData?["minimumLevelToClaimReward"] as JObject)?[$"{tier}"]}", out int levels) ? levels : UsualGoal;

    public IReadOnlyDictionary<string, int> GetReward(int rank) => rewardInfo?.GetValueOrDefault($"{rank}") ?? [];
}
