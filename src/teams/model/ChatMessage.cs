namespace QarthPlatform.Trovan;

/// <summary>An entry of a team's chat. A request for hearts and one to join is under the name of whom it's about.</summary>
public sealed record ChatMessage(string UId, string TeamId, string SenderId, string Sender, ChatType Type, string Message,
    DateTime SendTime)
{
    /// <summary>The members who have given a heart for this request.</summary>
    public IReadOnlyList<string> HeartSenderIdList { get; init; } = [];
}
