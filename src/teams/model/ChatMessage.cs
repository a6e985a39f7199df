namespace QarthPlatform.Trovan;

/// <summary>
/// An entry of a team's chat. The sender of a request for hearts, or of one to join the team, is the player whom it's about.
/// </summary>
public sealed record ChatMessage(string UId, string TeamId, string SenderId, string Sender, ChatType Type, string Message,
    DateTime SendTime)
{
    /// <summary>The members who have sent a heart for this request.</summary>
    public IReadOnlyList<string> HeartSenderIdList { get; init; } = [];
}
