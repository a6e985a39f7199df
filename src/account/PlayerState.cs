namespace Zephra;

/// What the game has in memory of the player. It ends with him, as with an empty world.
public static class PlayerState
{
    static PlayerState() => World.Emptied += Forget;

    /// For whoever keeps something of the player outside of his records: to begin anew with what is stored now.
    public static event Action? Forgotten;

    /// Records that were read at an earlier one are out of date.
    public static int Version { get; private set; }

    /// When another player takes over, once his data are in the preferences.
    public static void Forget()
    {
        Version++;
        Forgotten.Call();
    }
}
