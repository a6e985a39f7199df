namespace Zephra.Backends;

/// Gives whoever is logged in his key to the realtime database. He is the same one there.
sealed class AnonymousSignIn : Service
{
    public AnonymousSignIn(Backend home) : base(home, "auth") =>
        OnUser("/v1/accounts:signUp", user => new { localId = user, idToken = Home.Sessions.Open(user) });
}
