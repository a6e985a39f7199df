namespace Zephra;

/// <summary>Asks the player to restart the game when the session has expired and can't be renewed.</summary>
static class SessionExpiredHelper
{
    public static void Register() => KaironHelper.OnSessionExpired += () => Show().Forget();

    public static Task Show() =>
        LastWordPopup.OpenAndQuit("SESSION EXPIRED", "img_error_session", "Please start the game again.\nYour levels and rubies are safe.");
}
