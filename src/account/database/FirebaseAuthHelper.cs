namespace Zephra;

/// <summary>The player's key to the realtime database. He gets it without doing anything.</summary>
static class FirebaseAuthHelper
{
    sealed record SignUp(bool returnSecureToken) : JsonCall<User>("auth", "/v1/accounts:signUp");

    sealed record User(string? localId, string? idToken);

    static readonly PerPlayer<Task<User?>?> user = new();

    /// <summary>False while the player isn't known.</summary>
    public static async Task<bool> SignInAnonymouslyIfNotSignedIn() => await GetToken() != null;

    /// <summary>What the database calls the player; null where he isn't signed in.</summary>
    public static string? UserId => user.Value is { IsCompletedSuccessfully: true } ? user.Value.Result?.localId : null;

    internal static async Task<string?> GetToken()
    {
        var asked = user.Value ??= SignIn();
        var answer = await asked;
        // Without an answer, the next call asks again.
        if (answer == null && user.Value == asked) SignOut();
        return answer?.idToken;
    }

    static async Task<User?> SignIn() => await KaironHelper.WaitReady() ? (await Server.Ask(new SignUp(true))).Value : null;

    /// <summary>Forgets the key, which is worth nothing any more.</summary>
    internal static void SignOut() => user.Value = null;
}
