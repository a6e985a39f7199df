namespace Zephra;

/// <summary>
/// The player whose game is in memory. He changes when somebody signs in or adopts another game, and with an empty world.
/// </summary>
public static class PlayerState
{
    static PlayerState() => World.Emptied += Forget;

    /// <summary>
    /// For screens that show the player and connections that are open in his name: another player has taken over, and his data are in the
    /// preferences. What is only remembered of a player is a <see cref="PerPlayer{T}"/> and needs no event.
    /// </summary>
    public static event Action? Forgotten;

    /// <summary>Another number for each player.</summary>
    public static int Version { get; private set; }

    /// <summary>When another player takes over, once his data are in the preferences.</summary>
    public static void Forget()
    {
        Renew();
        Forgotten.Call();
    }

    /// <summary>While the next player's data are written: what is remembered of the last one must not get among them.</summary>
    internal static void Renew() => Version++;
}
