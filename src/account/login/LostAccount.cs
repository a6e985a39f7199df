namespace Zephra;

/// <summary>
/// Handles an account that the services no longer accept. The player keeps the save and gets a new account. A message in the lobby says so.
/// </summary>
static class LostAccount
{
    static readonly Kept<bool> isLost = new("ACCOUNT_LOST") { StaysHere = true };

    public static bool IsToTell => isLost.Value;

    public static void MarkAsLost()
    {
        Preferences.Together(() =>
        {
            MirraneHelper.ForgetServer();
            isLost.Value = true;
        });
        PlayerState.Forget();
    }

    public static async Task Tell()
    {
        await LastWordPopup.Open("SORRY!", "img_error_session",
            "We can't open your old account any more.\nYour levels and rubies are safe!", "OK");
        isLost.Value = false;
        if (KaironHelper.IsReadyToSocialLogin) await DatasyncPopup.Open();
    }
}
