namespace Zephra.Backends;

/// Device accounts: each gets an id and a password of the service's making, and a session each time it logs in.
sealed class Login : Service
{
    sealed record LoginParam(string userId, string password)
    {
        public LoginParam() : this("", "") { }
    }

    /// Every device that the account was given to has a password of its own; here are their hashes.
    sealed record Account(List<string> Passwords);

    readonly Shelf<Account> accounts;

    public Login(Backend home) : base(home, "login")
    {
        accounts = new(home.Store, "account");
        On<object>("/CreateId", _ =>
        {
            string userId = Guid.NewGuid().ToString("N"), password = Sessions.Secret();
            accounts.Put(userId, new([Sessions.Hash(password)]));
            return new { result = "success", reason = "", userId, password, session = Home.Sessions.Open(userId) };
        });
        On<LoginParam>("/Login", login => accounts.Find(login.userId)?.Passwords.Contains(Sessions.Hash(login.password)) == true
            ? new { result = "success", reason = "", session = Home.Sessions.Open(login.userId) }
            : throw new Refusal("wrong user id or password"));
    }
}
