namespace Zephra.Backends;

/// <summary>Gives a player who is logged in his key to the realtime database. He has the same id there.</summary>
sealed class AnonymousSignIn : Service
{
    public AnonymousSignIn(Backend home) : base(home, "auth") =>
        OnUser("/v1/accounts:signUp", user => new { localId = user, idToken = Home.Sessions.Open(user) });
}
