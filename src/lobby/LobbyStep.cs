namespace Zephra;

/// <summary>
/// A line of the lobby's queue: when it's due, and what the player is shown then. What may lead him elsewhere answers whether it did: then
/// the queue stops.
/// </summary>
public sealed record LobbyStep(string Name, Func<bool> IsDue, Func<TabMainPageHome, Task>? Show = null,
    Func<TabMainPageHome, Task<bool>>? StopIf = null);
