namespace Zephra.Backends;

/// <summary>
/// Gives a logged-in player the key to the realtime database. It's the key of the session, and the player has the same id there.
/// </summary>
sealed class AnonymousSignIn : Service
{
    public AnonymousSignIn(Backend backend) : base(backend, "auth") => OnRequest("/v1/accounts:signUp", http =>
        Caller.Of(http).User is { } user ? Write(http, new { localId = user, idToken = $"{http.Request.Headers["apiKey"]}" })
            : Backend.RefuseKey(http));
}
