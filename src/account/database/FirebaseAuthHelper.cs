namespace Zephra;

/// <summary>The player's token for the realtime database. Players get it automatically.</summary>
static class FirebaseAuthHelper
{
    sealed record SignUp(bool returnSecureToken) : JsonCall<User>("auth", "/v1/accounts:signUp");

    sealed record User(string? localId, string? idToken);

    static readonly PerPlayer<Task<User?>?> user = new();

    /// <summary>Gets a token if there's none yet. Returns false while the game isn't logged in.</summary>
    public static async Task<bool> SignInAnonymouslyIfNotSignedIn() => await GetToken() != null;

    /// <summary>The player's id in the database, or null if there's no token yet.</summary>
    public static string? UserId => user.Value is { IsCompletedSuccessfully: true } ? user.Value.Result?.localId : null;

    internal static async Task<string?> GetToken()
    {
        var asked = user.Value ??= SignIn();
        string? token = (await asked)?.idToken;
        if (token == null && user.Value == asked) SignOut(); // the next call asks again
        return token;
    }

    static async Task<User?> SignIn() => await KaironHelper.WaitReady() ? (await Server.Ask(new SignUp(true))).Value : null;

    /// <summary>Drops a token that has expired: the next request gets a new one.</summary>
    internal static void SignOut() => user.Value = null;
}
