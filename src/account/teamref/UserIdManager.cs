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

    // ---- Social accounts ----

    sealed record FindSocialId(string socialType, string socialId) : JsonCall<Found>("kairon", "/FindSocialId", "socialUrl");

    sealed record Found(string? userId);

    /// <summary>Whose the social account is, in the network with which the player has signed in. Null where it's nobody's.</summary>
    /// <exception cref="IOException">The services don't say.</exception>
    public async Task<string?> GetMatchedUserIdWithFacebookId(string facebookId)
    {
        if (string.IsNullOrWhiteSpace(facebookId)) return "";
        await LoadUserId();
        var network = KaironHelper.IsSocialLoggedIn ? KaironHelper.LoggedInType : LoginBridge.TYPE.FACEBOOK;
        var answer = await Server.Ask(new FindSocialId($"{network}", facebookId));
        return answer.IsGood ? answer.Value.userId : throw new IOException(answer.Reason);
    }

    // A sign-in leaves the id with the social account, or brings the one that is there. There's only to wait for it.
    public Task UploadUserIdWithFacebookId(string facebookId) => LoadUserId();
    public Task DownloadUserIdWithFacebookId(string facebookId) => LoadUserId();
}
