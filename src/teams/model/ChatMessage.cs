namespace QarthPlatform.Trovan;

/// An entry of a team's chat. A request for hearts and one to join is under the name of whom it's about.
public sealed record ChatMessage(string UId, string TeamId, string SenderId, string Sender, ChatType Type, string Message, DateTime SendTime)
{
    /// Who has given a heart for it.
    public IReadOnlyList<string> HeartSenderIdList { get; init; } = [];
}
