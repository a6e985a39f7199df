namespace QarthPlatform.Trovan;

/// <summary>Given by a team mate.</summary>
public sealed record Heart(string Id, string SenderUserId, string SenderName);
