using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>A team of an older service, from the database's node "team_list". This game's teams are in a service of their own.</summary>
public sealed record Team
{
    [JsonProperty("uid")] public string UId { get; init; } = "";
    [JsonProperty("name")] public string Name { get; init; } = "";
    [JsonProperty("badge"), JsonConverter(typeof(LowBits))] public int BadgeIndex { get; init; }
    [JsonProperty("desc")] public string Description { get; init; } = "";
    [JsonProperty("min_level"), JsonConverter(typeof(LowBits))] public int MinLevel { get; init; }
    [JsonProperty("closed")] public bool IsClosed { get; init; }
    [JsonProperty("max_member_count"), JsonConverter(typeof(LowBits))] public int MaxMemberCount { get; init; }
    [JsonProperty("curr_member_count"), JsonConverter(typeof(LowBits))] public int CurrentMemberCount { get; init; }
    [JsonProperty("heart_count_reset_time")] public long HeartCountResetTime { get; init; }

    /// <summary>The key of the team's messages in "chat_list".</summary>
    [JsonProperty("chat_id")] public string ChatId { get; init; } = "";

    /// <summary>The members by their user ids.</summary>
    [JsonProperty("members"), JsonConverter(typeof(Rows<TeamMember>))] public IReadOnlyDictionary<string, TeamMember> Members
    {
        get;
        init => field = value.Values.DistinctBy(member => member.UserId).ToDictionary(member => member.UserId);
    } = new Dictionary<string, TeamMember>();
}
