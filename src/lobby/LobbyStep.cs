namespace Zephra;

/// <summary>
/// A step of the lobby's queue: when it's due, and what it shows. A step that can lead the player elsewhere returns whether it has: then
/// the queue stops.
/// </summary>
public sealed record LobbyStep(string Name, Func<bool> IsDue, Func<TabMainPageHome, Task>? Show = null,
    Func<TabMainPageHome, Task<bool>>? StopIf = null);
