namespace Zephra;

/// The player whose game is in memory. He changes when somebody signs in or adopts another game, and with an empty world.
public static class PlayerState
{
    static PlayerState() => World.Emptied += Forget;

    /// For screens that show the player and connections that are open in his name: another player has taken over, and his data are in the
    /// preferences. What is only remembered of a player is a PerPlayer and needs no event.
    public static event Action? Forgotten;

    /// Another number for each player.
    public static int Version { get; private set; }

    /// When another player takes over, once his data are in the preferences.
    public static void Forget()
    {
        Version++;
        Forgotten.Call();
    }
}
