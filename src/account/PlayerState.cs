namespace Zephra;

/// <summary>
/// The player whose save is in the preferences. This changes when somebody signs in to another account, or chooses another save.
/// </summary>
public static class PlayerState
{
    static PlayerState() => World.WasReset += () => Forget();

    /// <summary>
    /// Raised when the player, the account or the save has changed as a whole, and the new data are in the preferences. Screens that show
    /// the player listen to it, and so do connections that are open in the player's name. A value that is only cached for a player belongs
    /// in a <see cref="PerPlayer{T}"/>, which needs no event.
    /// </summary>
    public static event Action? Forgotten;

    /// <summary>
    /// A number that changes when another player takes over, or when the player's save has changed as a whole. Callers compare it before
    /// and after an await.
    /// </summary>
    public static int Version { get; private set; }

    /// <summary>
    /// Whether the player has kept their own save at the last change. It has only got something from another save, such as a purchase.
    /// </summary>
    public static bool IsSameGame { get; private set; }

    /// <summary>
    /// Makes all <see cref="PerPlayer{T}"/> values begin anew, and raises <see cref="Forgotten"/>. Called when the player, the account or
    /// the save has changed as a whole, and the new data are in the preferences.
    /// </summary>
    public static void Forget(bool isSameGame = false)
    {
        IsSameGame = isSameGame;
        Renew();
        Forgotten.Call();
    }

    /// <summary>
    /// Makes all <see cref="PerPlayer{T}"/> values begin anew. Called as soon as the last player's data are deleted or replaced: otherwise
    /// an old cached value could be saved among the next player's.
    /// </summary>
    internal static void Renew() => Version++;
}
