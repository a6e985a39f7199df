using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>A player in "user_list".</summary>
public sealed record User
{
    [JsonProperty("name")] public string Name { get; init; } = "";
    [JsonProperty("uid")] public string UId { get; init; } = "";
    [JsonProperty("team_id")] public string TeamId { get; init; } = "";
    [JsonProperty("pending_team_id")] public string PendingTeamId { get; init; } = "";
    [JsonProperty("join_rewarded")] public bool IsFirstJoinRewarded { get; init; }

    /// <summary>How often he has changed the name that he came with.</summary>
    [JsonProperty("name_change_count"), JsonConverter(typeof(LowBits))] public int NameChangeCount { get; init; }

    /// <summary>What waits for him, by its id.</summary>
    [JsonProperty("rewards")] public IReadOnlyDictionary<string, Reward> Rewards
    {
        get;
        init => field = value.Where(reward => reward.Value.RewardType != RewardType.None).ToDictionary();
    } = new Dictionary<string, Reward>();

    internal static User From(TeamProtocol.GetUserResp answer) => new()
    {
        Name = answer.Name ?? "", UId = answer.UId ?? "", TeamId = answer.TeamId ?? "", PendingTeamId = answer.PendingTeamId ?? "",
        IsFirstJoinRewarded = answer.IsFirstJoinRewarded, NameChangeCount = answer.NameChangeCount,
        Rewards = answer.Rewards.DistinctBy(reward => reward.UId)
            .ToDictionary(reward => reward.UId ?? "", reward => new Reward(reward.Type, reward.Count, reward.ReceiveTime, reward.Sender)),
    };
}
