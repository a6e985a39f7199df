namespace QarthPlatform.Trovan;

/// A message of the player's own on its way to his team.
public sealed class ChatDraft(ChatMessage message)
{
    public ChatMessage Message => message;

    public bool IsHeard { get; set; }

    /// Nobody has confirmed it in time. It's tried again until somebody does.
    public bool IsLate { get; set; }

    /// Somebody may still confirm this try.
    public bool IsUnderWay { get; set; }
}
