namespace QarthPlatform.Trovan;

/// <summary>A player's message that the team hasn't got yet.</summary>
public sealed class ChatDraft(ChatMessage message)
{
    public ChatMessage Message => message;

    public bool IsHeard { get; set; }

    /// <summary>Whether the team hasn't confirmed the message in time. It's sent again until the team does.</summary>
    public bool IsLate { get; set; }

    /// <summary>Whether the message was sent, and may still be confirmed in time.</summary>
    public bool IsUnderWay { get; set; }
}
