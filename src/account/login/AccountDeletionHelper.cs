/*
 * Opens the popups around an account deletion: the question first, then one message for failure or
 * one for success.
 */
namespace Zephra;

/// <summary>The dialogs for deleting an account.</summary>
static class AccountDeletionHelper
{
    public static Task<bool> Show() => AccountDeletionPopup.Open();

    /// <summary>Goes one step back, like Escape.</summary>
    public static void ClosePopup() => (PopupManager.CurrentPopup as AccountDeletionPopup)?.OnEscape();

    public static Task ShowFailPopup() =>
        LastWordPopup.Open("SORRY!", "img_error_server", "The account couldn't be deleted.\nPlease try again later.", "OK");

    /// <summary>
    /// Uses OpenAndQuit where the failure message uses Open, because no account is left to go on
    /// with.
    /// </summary>
    public static Task ShowCompleteAndQuitPopup() =>
        LastWordPopup.OpenAndQuit("GOODBYE!", "img_goodbye", "Your account has been deleted.\nThank you for flying with us!");
}
