using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>A member of a team from the database's node "team_list".</summary>
public sealed record TeamMember
{
    [JsonProperty("is_leader")] public bool IsLeader { get; init; }
    [JsonProperty("weekly_heart_count"), JsonConverter(typeof(LowBits))] public int WeeklyHeartCount { get; init; }
    [JsonProperty("user_id")] public string UserId { get; init; } = "";
    [JsonProperty("user_name")] public string UserName { get; init; } = "";
    [JsonProperty("level"), JsonConverter(typeof(LowBits))] public int Level { get; init; }

    /// <summary>Null while the member isn't connected. Any other value means that they are.</summary>
    [JsonProperty("connected")] public object? Connected { get; init; }

    [JsonIgnore] public bool isOnline => Connected != null;
}
