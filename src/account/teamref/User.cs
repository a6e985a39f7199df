using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// A player in "user_list".
public sealed record User
{
    [JsonProperty("name")] public string Name { get; init; } = "";
    [JsonProperty("uid")] public string UId { get; init; } = "";
    [JsonProperty("team_id")] public string TeamId { get; init; } = "";
    [JsonProperty("pending_team_id")] public string PendingTeamId { get; init; } = "";
    [JsonProperty("join_rewarded")] public bool IsFirstJoinRewarded { get; init; }

    /// How often he has changed the name that he came with.
    [JsonProperty("name_change_count")] public int NameChangeCount { get; init; }

    /// What waits for him, by its id.
    [JsonProperty("rewards")] public IReadOnlyDictionary<string, Reward> Rewards
    {
        get;
        init => field = value.Where(reward => reward.Value.RewardType != RewardType.None).ToDictionary();
    } = new Dictionary<string, Reward>();
}
