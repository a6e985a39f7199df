using QarthModule.ChampionsLeague;
using QarthModule.TeamRef;

namespace Zephra;

/// <summary>Deletes the player's account with all that belongs to it. At the next start the game begins anew.</summary>
static class AccountRemover
{
    /// <summary>The time without ads for players who delete their account.</summary>
    const double AdFreeSeconds = 60;

    static readonly Kept<bool> isDeleted = new("ACCOUNT_DELETED") { StaysHere = true },
        isDeletedElsewhere = new("ACCOUNT_DELETED_BY_KAIRON") { StaysHere = true };

    static readonly PerRun<Task<ErrorReason>?> running = new();

    public static bool IsAccountDeleted => isDeleted.Value || isDeletedElsewhere.Value;

    public static async Task ShowDeleteAccountPopup()
    {
        if (!GlobalNetworkChecker.IsReachable)
        {
            await ConnectedFailPopup.Open();
            return;
        }
        if (!await AccountDeletionHelper.Show()) return;
        var bridge = KaironHelper.GetLoginBridge(KaironHelper.LoggedInType);
        if (bridge is { IsLoggedIn: false })
        {
            if (!await DatasyncPopup.OpenAgain(bridge)) return;
            if (!bridge.IsLoggedIn)
            {
                await AccountDeletionHelper.ShowFailPopup();
                return;
            }
        }
        AdManager.SkipInterstitial(AdFreeSeconds);
        ErrorReason result;
        using (ScreenLock.Lock(true)) result = await ProcessDeleteAccount();
        await (result.IsOk ? AccountDeletionHelper.ShowCompleteAndQuitPopup() : AccountDeletionHelper.ShowFailPopup());
    }

    /// <summary>
    /// Deletes the account, or waits for the deletion that is already running. The player can ask again during a deletion, as the services
    /// may take longer than the screen stays locked.
    /// </summary>
    static Task<ErrorReason> ProcessDeleteAccount() => running.Value is { IsCompleted: false } now ? now : running.Value = DeleteAccount();

    static async Task<ErrorReason> DeleteAccount()
    {
        var result = await KaironHelper.DeleteUser();
        isDeleted.Value = result.IsOk;
        if (result.IsOk) AnalyticsHelper.LogAccountDeleteSucceed();
        return result;
    }

    /// <summary>
    /// Deletes the player's data in the player registry and in the leagues. This has to be done while the account still exists.
    /// </summary>
    public static async Task<bool> DeleteTeamRefData()
    {
        if (!await CommonAPI.RequestDeleteUser(KaironHelper.UserId!)) return false;
        TeamDBController.Clear();
        await ChampionsLeagueManager.RequestDeleteUser();
        ChampionsLeagueManager.RemoveAllLocalDatas();
        return true;
    }

    public static Task LeaveDeletedAccount()
    {
        isDeletedElsewhere.Value = true;
        return ShowAccountDeletedAlert();
    }

    internal static Task ShowAccountDeletedAlert() => LastWordPopup.OpenAndQuit("Account Deleted", "img_goodbye",
        "Your account has been deleted.\nThis game will be automatically closed after tapping the 'Quit Game' button.\n\n"
        + "When you open the app again, it will be started from to the tutorial.", "Quit Game");

    /// <summary>
    /// Finishes the deletion of an account. Called before anything else at the start. The preferences are deleted last, as one of them says
    /// that the account was deleted: after a crash halfway, the next start deletes everything again.
    /// </summary>
    public static void CheckAccountDeletion()
    {
        if (!IsAccountDeleted) return;
        KaironHelper.Forget();
        LogQueue.DeleteAll();
        Preferences.DeleteAll();
        Preferences.Flush();
        PlayerState.Forget();
    }
}
