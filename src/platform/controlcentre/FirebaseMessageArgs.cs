namespace Zephra;

/// <summary>A message that has come by itself, and everything that was sent with it.</summary>
public sealed record FirebaseMessageArgs(string NotificationTitle, string NotificationBody, IReadOnlyDictionary<string, string> Data);
