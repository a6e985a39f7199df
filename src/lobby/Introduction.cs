namespace Zephra;

/// <summary>
/// A part of the game that comes up by itself. The first time it may wait for another visit: the player meets one new thing at a time.
/// </summary>
public sealed record Introduction(string Name, Func<bool>? IsDue, Func<TabMainPageHome, Task> Show) : LobbyStep(Name, IsDue, Show);
