namespace Zephra.Backends;

/// <summary>Gives a logged-in player the key with which he uses the realtime database. He has the same id there.</summary>
sealed class AnonymousSignIn : Service
{
    public AnonymousSignIn(Backend backend) : base(backend, "auth") =>
        OnUser("/v1/accounts:signUp", user => new { localId = user, idToken = Backend.Sessions.Open(user) });
}
