namespace Zephra;

/// <summary>The order in which the lobby tells its news.</summary>
public enum LobbyNews { Urgent, Prize, Notice, Beginning, Offer }

/// <summary>
/// A line of the lobby's queue: when it's due, and the card that the player gets.
/// </summary>
public sealed record LobbyStep(LobbyNews Kind, string Name, Func<bool> IsDue, Func<TabMainPageHome, Task> Show);
