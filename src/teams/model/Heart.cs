namespace QarthPlatform.Trovan;

/// <summary>A heart that the player has got from a team mate.</summary>
public sealed record Heart(string Id, string SenderUserId, string SenderName);
