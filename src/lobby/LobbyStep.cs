namespace Zephra;

/// <summary>A line of the lobby's queue: what is due, and how the player gets it.</summary>
public record LobbyStep(string Name, Func<bool>? IsDue, Func<TabMainPageHome, Task> Show)
{
    /// <summary>How many popups follow one another in this step.</summary>
    public int Cards { get; init; } = 1;

    /// <summary>Set for what is on sale. It doesn't pass news that wait for more room, nor follow another offer at once.</summary>
    public bool IsOffer { get; init; }

    /// <summary>Set for what comes however much the player has been told already.</summary>
    public bool IsUrgent { get; init; }
}
