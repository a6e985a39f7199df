namespace Zephra;

/// A line of the lobby's queue: what is due, and how the player gets it. What can't be shown hasn't opened yet.
public record LobbyStep(string Name, Func<bool>? IsDue = null, Func<TabMainPageHome, Task>? Show = null);
