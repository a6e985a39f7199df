using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>Something that somebody has sent to a player.</summary>
public sealed record Reward(
    [property: JsonProperty("type")] RewardType RewardType,
    [property: JsonProperty("count"), JsonConverter(typeof(LowBits))] int RewardCount,
    [property: JsonProperty("receive_time")] long ReceiveTime, [property: JsonProperty("sender")] string? Sender);
