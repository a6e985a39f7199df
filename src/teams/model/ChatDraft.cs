namespace QarthPlatform.Trovan;

/// <summary>A message of the player's own on its way to his team.</summary>
public sealed class ChatDraft(ChatMessage message)
{
    public ChatMessage Message => message;

    public bool IsHeard { get; set; }

    /// <summary>The team hasn't confirmed it in time. It's sent again until the team does.</summary>
    public bool IsLate { get; set; }

    /// <summary>The team may still confirm this try.</summary>
    public bool IsUnderWay { get; set; }
}
