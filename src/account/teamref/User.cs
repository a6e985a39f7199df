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

    /// 0 while he's called as he was when he came.
    [JsonProperty("name_change_count")] public int NameChangeCount { get; init; }

    /// What waits for him, by its id.
    [JsonProperty("rewards")] public IReadOnlyDictionary<string, Reward> Rewards
    {
        get;
        init => field = value.Where(reward => reward.Value.RewardType != RewardType.None).ToDictionary();
    } = new Dictionary<string, Reward>();
}
