namespace Zephra;

/// <summary>A push message and all data that were sent with it.</summary>
public sealed record FirebaseMessageArgs(string NotificationTitle, string NotificationBody, IReadOnlyDictionary<string, string> Data);
