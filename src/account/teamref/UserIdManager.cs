namespace QarthModule.TeamRef;

/// <summary>Who the player is to the registry: his account's id. It's there, and stays the same, from the login on.</summary>
public sealed class UserIdManager : Singleton<UserIdManager>
{
    public bool IsUserIdConfirmed => KaironHelper.IsReady;

    /// <summary>Null until there's an account.</summary>
    public string? GetCurrentUserId() => KaironHelper.UserId;

    public Task LoadUserId() => KaironHelper.WaitReady();

    /// <summary>What waits for the id goes on.</summary>
    public void ConfirmUserId() => TeamDBController.Initialize().Forget();

    // ---- The player's other computers ----

    /// <summary>Null where the player isn't signed in with that social account.</summary>
    public async Task<string?> GetMatchedUserIdWithFacebookId(string facebookId)
    {
        if (string.IsNullOrWhiteSpace(facebookId)) return "";
        await LoadUserId();
        return KaironHelper.GetLoginBridge(KaironHelper.LoggedInType)?.UniqueId == facebookId ? GetCurrentUserId() : null;
    }

    // A sign-in leaves the id with the social account, or brings the one that is there. There's only to wait for it.
    public Task UploadUserIdWithFacebookId(string facebookId) => LoadUserId();
    public Task DownloadUserIdWithFacebookId(string facebookId) => LoadUserId();
}
