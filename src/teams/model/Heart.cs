namespace QarthPlatform.Trovan;

/// Given by a team mate.
public sealed record Heart(string Id, string SenderUserId, string SenderName);
