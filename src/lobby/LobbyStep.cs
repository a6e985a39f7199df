namespace Zephra;

/// A line of the lobby's queue: what is due, and how the player gets it.
public record LobbyStep(string Name, Func<bool>? IsDue, Func<TabMainPageHome, Task> Show)
{
    /// How many popups follow one another in this step.
    public int Cards { get; init; } = 1;

    /// Set for what is on sale. It doesn't pass news that wait for more room, nor follow another offer at once.
    public bool IsOffer { get; init; }

    /// Set for what comes however much the player has been told already.
    public bool IsUrgent { get; init; }
}
