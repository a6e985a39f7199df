using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>A player's entry in the player registry, from the database's node "user_list".</summary>
public sealed record User
{
    [JsonProperty("name")] public string Name { get; init; } = "";
    [JsonProperty("uid")] public string UId { get; init; } = "";
    [JsonProperty("team_id")] public string TeamId { get; init; } = "";
    [JsonProperty("pending_team_id")] public string PendingTeamId { get; init; } = "";
    [JsonProperty("join_rewarded")] public bool IsFirstJoinRewarded { get; init; }

    /// <summary>The number of times that the player has changed their name.</summary>
    [JsonProperty("name_change_count"), JsonConverter(typeof(LowBits))] public int NameChangeCount { get; init; }

    /// <summary>The rewards that wait for the player, by their ids.</summary>
    [JsonProperty("rewards"), JsonConverter(typeof(Rows<Reward>))] public IReadOnlyDictionary<string, Reward> Rewards
    {
        get;
        init => field = value.Where(reward => reward.Value.RewardType != RewardType.None).ToDictionary();
    } = new Dictionary<string, Reward>();

    public User() { }

    public User(string name, string uid) => (Name, UId) = (name, uid);

    public User(TeamProtocol.GetUserResp answer) : this(answer.Name ?? "", answer.UId ?? "")
    {
        (TeamId, PendingTeamId) = (answer.TeamId ?? "", answer.PendingTeamId ?? "");
        (IsFirstJoinRewarded, NameChangeCount) = (answer.IsFirstJoinRewarded, answer.NameChangeCount);
        Rewards = answer.Rewards.DistinctBy(reward => reward.UId)
            .ToDictionary(reward => reward.UId ?? "", reward => new Reward(reward.Type, reward.Count, reward.ReceiveTime, reward.Sender));
    }
}
