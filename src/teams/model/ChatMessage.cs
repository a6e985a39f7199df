namespace QarthPlatform.Trovan;

/// <summary>A message in a team's chat. The sender of a request is the player who asks for hearts or wants to join the team.</summary>
public sealed record ChatMessage(string UId, string TeamId, string SenderId, string Sender, ChatType Type, string Message,
    DateTime SendTime)
{
    /// <summary>The members who have sent a heart for this request.</summary>
    public IReadOnlyList<string> HeartSenderIdList { get; init; } = [];
}
