using QarthModule.ChampionsLeague;
using QarthModule.TeamRef;

namespace Zephra;

/// <summary>Ends a player's account with all that belongs to it. The next start is a new player's.</summary>
static class AccountRemover
{
    static readonly Kept<bool> isDeleted = new("ACCOUNT_DELETED") { StaysHere = true },
        isDeletedElsewhere = new("ACCOUNT_DELETED_BY_KAIRON") { StaysHere = true };

    static readonly PerWorld<Task<ErrorReason>?> running = new();

    /// <summary>In seconds: no advertisement comes between the player and his answer.</summary>
    const double PeaceFromAds = 60;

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
        AdManager.SkipInterstitial(PeaceFromAds);
        ErrorReason result;
        using (ScreenLock.Lock(true)) result = await ProcessDeleteAccount();
        await (result.IsOk ? AccountDeletionHelper.ShowCompleteAndQuitPopup() : AccountDeletionHelper.ShowFailPopup());
    }

    /// <summary>Once at a time: the services may take longer than the player is kept from asking again.</summary>
    static Task<ErrorReason> ProcessDeleteAccount() =>
        running.Value is { IsCompleted: false } now ? now : running.Value = DeleteAccount();

    static async Task<ErrorReason> DeleteAccount()
    {
        var result = await KaironHelper.DeleteUser();
        isDeleted.Value = result.IsOk;
        if (result.IsOk) AnalyticsHelper.LogAccountDeleteSucceed();
        return result;
    }

    /// <summary>What the registry and the leagues know of the player. Without his account nobody could ask for it.</summary>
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

    /// <summary>Before anything else at the start. The mark goes last, together with all that is saved.</summary>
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
