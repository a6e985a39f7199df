using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>A member of a team in "team_list".</summary>
public sealed record TeamMember
{
    [JsonProperty("is_leader")] public bool IsLeader { get; init; }
    [JsonProperty("weekly_heart_count"), JsonConverter(typeof(LowBits))] public int WeeklyHeartCount { get; init; }
    [JsonProperty("user_id")] public string UserId { get; init; } = "";
    [JsonProperty("user_name")] public string UserName { get; init; } = "";
    [JsonProperty("level"), JsonConverter(typeof(LowBits))] public int Level { get; init; }

    /// <summary>Exists for as long as the member is connected, whatever its value.</summary>
    [JsonProperty("connected")] public object? Connected { get; init; }

    [JsonIgnore] public bool isOnline => Connected != null;
}
