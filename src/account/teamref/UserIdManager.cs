namespace QarthModule.TeamRef;

/// <summary>The player's id in the registry, which is that of the account.</summary>
public sealed class UserIdManager : Singleton<UserIdManager>
{
    sealed record FindSocialId(string socialType, string socialId) : JsonCall<Found>("kairon", "/FindSocialId", "socialUrl");

    sealed record Found(string? userId);

    public bool IsUserIdConfirmed => KaironHelper.IsReady;

    /// <summary>Null until the player has an account.</summary>
    public string? GetCurrentUserId() => KaironHelper.UserId;

    public Task LoadUserId() => KaironHelper.WaitReady();

    /// <summary>Loads the player's entry in the registry. Called when the id is known.</summary>
    public void ConfirmUserId() => TeamDBController.Initialize().Forget();

    // ---- Social accounts ----

    /// <summary>
    /// Finds the player to whom a social account is linked. The account's network is the one with which this player is signed in, or else
    /// Facebook. Returns the found player's id, null if there's none, or an empty text if `facebookId` is empty.
    /// </summary>
    /// <exception cref="IOException">The request has failed.</exception>
    public async Task<string?> GetMatchedUserIdWithFacebookId(string facebookId)
    {
        if (string.IsNullOrWhiteSpace(facebookId)) return "";
        await LoadUserId();
        var network = KaironHelper.IsSocialLoggedIn ? KaironHelper.LoggedInType : LoginBridge.TYPE.FACEBOOK;
        var answer = await Server.Ask(new FindSocialId($"{network}", facebookId));
        return answer.IsGood ? answer.Value.userId : throw new IOException(answer.Reason);
    }

    // Signing in has already linked the social account to the player's account. These methods only wait for the log-in.
    public Task UploadUserIdWithFacebookId(string facebookId) => LoadUserId();
    public Task DownloadUserIdWithFacebookId(string facebookId) => LoadUserId();
}
