namespace Zephra;

/// The page that a level is played on.
public static class PlayPage
{
    /// Whether the mode takes part in gifts and offers.
    public static bool CanParticipateContentGameMode =>
        MainPage.gameMode is GAME_MODE.NORMAL or GAME_MODE.GOLDENCUP or GAME_MODE.EXTREMELEVEL;
}
