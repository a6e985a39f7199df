using Newtonsoft.Json;

namespace QarthModule.TeamRef;

/// <summary>A reward that waits for a player. `ReceiveTime` is when it came.</summary>
public sealed record Reward(
    [property: JsonProperty("type")] RewardType RewardType,
    [property: JsonProperty("count"), JsonConverter(typeof(LowBits))] int RewardCount,
    [property: JsonProperty("receive_time")] long ReceiveTime, [property: JsonProperty("sender")] string? Sender);
