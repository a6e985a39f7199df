namespace Zephra;

/// A line of the lobby's queue: what is due, and how the player gets it. What can't be shown hasn't opened yet.
public record LobbyStep(string Name, Func<bool>? IsDue = null, Func<TabMainPageHome, Task>? Show = null)
{
    /// How many popups follow one another in this step.
    public int Cards { get; init; } = 1;

    /// Set for what comes however much the player has been told already.
    public bool IsUrgent { get; init; }
}
