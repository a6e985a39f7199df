namespace Zephra;

/// <summary>Without a session the game can't go on with its services: it has to be started again.</summary>
static class SessionExpiredHelper
{
    public static void Register() => KaironHelper.OnSessionExpired += static () => Show().Forget();

    public static Task Show() =>
        LastWordPopup.OpenAndQuit("SESSION EXPIRED", "img_error_session", "Please start the game again.\nYour levels and rubies are safe.");
}
