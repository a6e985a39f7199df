namespace Zephra;

/// The player's key to the realtime database. He gets it without doing anything.
static class FirebaseAuthHelper
{
    sealed record SignUp(bool returnSecureToken) : JsonCall<User>("auth", "/v1/accounts:signUp");

    sealed record User(string? localId, string? idToken);

    static readonly PerPlayer<Task<User?>?> user = new();

    /// False while the player isn't known.
    public static async Task<bool> SignInAnonymouslyIfNotSignedIn() => await GetToken() != null;

    /// What the database calls the player; null where he isn't signed in.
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

    /// Forgets the key, which is worth nothing any more.
    internal static void SignOut() => user.Value = null;
}
