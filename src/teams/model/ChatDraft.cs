namespace QarthPlatform.Trovan;

/// A message of the player's own on its way to his team.
public sealed class ChatDraft(ChatMessage message)
{
    public ChatMessage Message => message;

    public bool IsHeard { get; set; }

    /// The team hasn't confirmed it in time. It's sent again until the team does.
    public bool IsLate { get; set; }

    /// The team may still confirm this try.
    public bool IsUnderWay { get; set; }
}
