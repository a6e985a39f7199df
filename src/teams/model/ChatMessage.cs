namespace QarthPlatform.Trovan;

/// An entry of a team's chat. A request for hearts and one to join is under the name of whom it's about.
public sealed record ChatMessage(string UId, string TeamId, string SenderId, string Sender, ChatType Type, string Message,
    DateTime SendTime)
{
    /// The members who have given a heart for this request.
    public IReadOnlyList<string> HeartSenderIdList { get; init; } = [];
}
