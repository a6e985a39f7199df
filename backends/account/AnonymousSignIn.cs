namespace Zephra.Backends;

/// <summary>Gives a logged-in player the key with which he uses the realtime database. He has the same id there.</summary>
sealed class AnonymousSignIn : Service
{
    public AnonymousSignIn(Backend home) : base(home, "auth") =>
        OnUser("/v1/accounts:signUp", user => new { localId = user, idToken = Home.Sessions.Open(user) });
}
