namespace Zephra;

/// The lobby.
public static class MainPage
{
    /// The mode of the level being played.
    public static GAME_MODE gameMode { get; set; }
}
