using Newtonsoft.Json;

namespace QarthModule.TeamRef;

public enum ChatType { None, Normal, System, HeartRequest, JoinRequest, Max }

/// <summary>
/// A message of a team, from the database's node "chat_list". In a request for hearts, Message contains the ids of the players who have
/// answered it, separated by |.
/// </summary>
public sealed record ChatMessage
{
    [JsonProperty("send_time")] public long SendTime { get; init; }
    [JsonProperty("uid")] public string UId { get; init; } = "";
    [JsonProperty("sender")] public string Sender { get; init; } = "";
    [JsonProperty("sender_id")] public string SenderId { get; init; } = "";
    [JsonProperty("msg")] public string Message { get; init; } = "";
    [JsonProperty("type")] public ChatType Type { get; init; }
}
