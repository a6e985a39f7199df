namespace Zephra;

/// <summary>The order in which the lobby tells its news.</summary>
public enum LobbyNews { Urgent, Prize, Notice, Beginning, Offer }

/// <summary>
/// A line of the lobby's queue: when it's due, and the one card that the player gets. Where that leads on to others, he goes there or
/// closes it. Players keep the names of what has introduced itself to them.
/// </summary>
public sealed record LobbyStep(LobbyNews Kind, string Name, Func<bool> IsDue, Func<TabMainPageHome, Task> Show);
