namespace Zephra;

/// <summary>
/// A step of the lobby's queue. After Show, the queue always goes on. StopIf is for steps that can lead the player to another page: it
/// returns whether the queue has to stop.
/// </summary>
public sealed record LobbyStep(string Name, Func<bool> IsDue, Func<TabMainPageHome, Task>? Show = null,
    Func<TabMainPageHome, Task<bool>>? StopIf = null);
