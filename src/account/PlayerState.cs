namespace Zephra;

/// <summary>
/// The player whose save is in the preferences. He changes when somebody signs in to another account, or chooses another save.
/// </summary>
public static class PlayerState
{
    static PlayerState() => World.WasReset += Forget;

    /// <summary>
    /// Raised when another player has taken over and his data are in the preferences. Screens that show the player listen to it, and
    /// connections that are open in his name. To remember something of a player, use a <see cref="PerPlayer{T}"/>: it needs no event.
    /// </summary>
    public static event Action? Forgotten;

    /// <summary>A number that changes with each player: after an await, it tells whether another one has taken over.</summary>
    public static int Version { get; private set; }

    /// <summary>Called when another player has taken over and his data are in the preferences.</summary>
    public static void Forget()
    {
        Renew();
        Forgotten.Call();
    }

    /// <summary>Called before the next player's data are written, so that nothing cached of the last player is mixed with them.</summary>
    internal static void Renew() => Version++;
}
