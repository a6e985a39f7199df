namespace Zephra;

/// <summary>
/// A step of the lobby's queue. `Show` is for steps after which the queue goes on. `StopIf` is for steps that can lead the player to
/// another page: it returns whether the queue has to stop.
/// </summary>
public sealed record LobbyStep(string Name, Func<bool> IsDue, Func<TabMainPageHome, Task>? Show = null,
    Func<TabMainPageHome, Task<bool>>? StopIf = null);
