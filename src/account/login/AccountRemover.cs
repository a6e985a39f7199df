namespace Zephra;

/// Ends a player's account with all that belongs to it. The next start is a new player's.
static class AccountRemover
{
    /// Set when the player has deleted his account, here or elsewhere.
    const string DeletedKey = "ACCOUNT_DELETED", DeletedElsewhereKey = "ACCOUNT_DELETED_BY_KAIRON";

    /// In seconds: no advertisement comes between the player and his answer.
    const double PeaceFromAds = 60;

    /// Deletes the account at the player's wish.
    public static async Task ShowDeleteAccountPopup()
    {
        if (!GlobalNetworkChecker.IsReachable)
        {
            await ConnectedFailPopup.Open();
            return;
        }
        if (!await AccountDeletionPopup.Open()) return;
        AdManager.SkipInterstitial(PeaceFromAds);
        ErrorReason result;
        using (ScreenLock.Lock(true)) result = await KaironHelper.DeleteUser();
        if (result.IsOk)
        {
            PrefsHelper.SetDone(DeletedKey, true);
            AnalyticsHelper.LogAccountDeleteSucceed();
            await SayGoodbye();
        }
        else await SayFailed();
    }

    internal static Task SayFailed() =>
        LastWordPopup.Open("SORRY!", "img_error_server", "The account couldn’t be deleted.\nPlease try again later.", "OK");

    /// The player has deleted it at another computer.
    public static Task LeaveDeletedAccount()
    {
        PrefsHelper.SetDone(DeletedElsewhereKey, true);
        return ShowAccountDeletedAlert();
    }

    internal static Task ShowAccountDeletedAlert() => LastWordPopup.OpenAndQuit("Account Deleted", "img_goodbye",
        "Your account has been deleted.\nThis game will be automatically closed after tapping the 'Quit Game' button.\n\n"
        + "When you open the app again, it will be started from to the tutorial.", "Quit Game");

    internal static Task SayGoodbye() =>
        LastWordPopup.OpenAndQuit("GOODBYE!", "img_goodbye", "Your account has been deleted.\nThank you for flying with us!");

    /// Before anything else at the start. The mark goes last, together with all that is saved.
    public static void CheckAccountDeletion()
    {
        if (!PrefsHelper.GetBool(DeletedKey) && !PrefsHelper.GetBool(DeletedElsewhereKey)) return;
        KaironHelper.Forget();
        LogQueue.DeleteAll();
        Preferences.DeleteAll();
        Preferences.Flush();
        PlayerState.Forget();
    }
}
