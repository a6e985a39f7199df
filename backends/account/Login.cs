using System.Security.Cryptography;

namespace Zephra.Backends;

/// <summary>
/// Manages the players' accounts. Each installation of the game gets an account with an id and a password, and a session each time it logs
/// in. A social account can be linked to an account, so that its player also finds it from other computers.
/// </summary>
sealed class Login : Service
{
    /// <summary>The length of an account's id in bytes. Ids are no secret, and short enough for players to read out.</summary>
    const int IdLength = 6;

    /// <summary>
    /// The most computers that may share an account. With one more, the computer that has the oldest password must sign in again.
    /// </summary>
    const int MaxPasswords = 20;

    /// <summary>
    /// The result of a final refusal: after it, the game gives up the account, and tries the player's social account or creates a new
    /// account. So it must never be the answer to a temporary problem.
    /// </summary>
    const string WrongPassword = "wrong password";

    sealed record LoginParam(string userId, string password)
    {
        public LoginParam() : this("", "") { }
    }

    /// <summary>The token proves that the social account is the caller's.</summary>
    sealed record SocialParam(string socialType, string socialId, string token, string? previousId, string deviceId)
    {
        public SocialParam() : this("", "", "", null, "") { }
    }

    /// <summary>Each computer that uses the account has a password of its own, stored as the text of a <see cref="Password"/>.</summary>
    sealed record Account(List<string> Passwords, bool IsDeleted = false);

    /// <summary>
    /// The hashes of a password and of the id of the computer that has it. The computer's hash is "" if the game hasn't sent an id.
    /// </summary>
    readonly record struct Password(string Hash, string Computer)
    {
        const int HashLength = 64;

        public static Password Parse(string stored) => new(stored[..HashLength], stored[HashLength..]);

        public override string ToString() => Hash + Computer;
    }

    sealed record Link(string UserId);

    readonly Shelf<Account> accounts;
    readonly Shelf<Link> links;

    public Login(Backend backend) : base(backend, "login")
    {
        accounts = new(backend.Store, "account");
        links = new(backend.Store, "social link", link => link.UserId);
        OnRequest("/CreateId", http =>
        {
            Backend.RateLimits.TakeNewAccount(http);
            return Answer<object>(http, _ =>
            {
                string userId = Create();
                string password = NewPassword(userId, "");
                return new { result = "success", reason = "", userId, password, session = Backend.Sessions.Open(userId) };
            });
        });
        On<LoginParam>("/Login", login => accounts.Find(login.userId) switch
        {
            null => throw new Refusal("there's no such account", "not found"),
            { IsDeleted: true } => throw new Refusal("the account was deleted", "deleted"),
            var account when PasswordOf(account, login) != null =>
                new { result = "success", reason = "", session = Backend.Sessions.Open(login.userId) },
            _ => throw new Refusal("it has another password", WrongPassword),
        });
        OnUser("/DeleteId", user =>
        {
            Backend.Store.Together(() =>
            {
                Backend.Forget(user);
                accounts.Put(user, new([], IsDeleted: true)); // keeps the id, so that the player's other computers are told of the deletion
            });
            return Done;
        });
        // Called by a computer that has changed to another account, and no longer needs its password for the old one.
        On<LoginParam>("/LeaveId", login =>
        {
            Leave(login);
            return Done;
        });
        // Also answers callers without a session, as a player who has lost the password can't get a session.
        On<SocialParam>("/GetSocialId", (user, social) =>
        {
            string socialKey = Confirm(social);
            string owner = OwnerOf(socialKey) ?? throw new Refusal("nobody has linked it", "not found");
            Backend.Get<SocialNetwork>().PlayOn(socialKey, owner);
            string password = owner == user ? "" : NewPassword(owner, social.deviceId);
            return new { result = "success", reason = "", userId = owner, password };
        });
        // Needs no token: neither the player's nor the social account's id is a secret.
        OnUser<SocialParam>("/FindSocialId", (_, social) =>
            new { result = "success", reason = "", userId = links.Find($"{social.socialType}/{social.socialId}")?.UserId });
        OnUser<SocialParam>("/LinkSocialId", (user, social) =>
        {
            string socialKey = Confirm(social);
            string? owner = OwnerOf(socialKey);
            if (owner != null && owner != user && owner != social.previousId) throw new Refusal("it's linked to another account");
            links.Put(socialKey, new(user));
            // A game that is open in the other account logs in anew, and learns there that its player has changed to this one.
            if (owner != null && owner != user) Backend.Sessions.EndAll(owner);
            return Done;
        });
        OnUser<SocialParam>("/UnlinkSocialId", (user, social) =>
        {
            string socialKey = Confirm(social);
            if (OwnerOf(socialKey) != user) throw new Refusal("it isn't linked to this account");
            links.Remove(socialKey);
            return Done;
        });
    }

    public string Create()
    {
        string userId;
        do userId = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(IdLength));
        while (accounts.Find(userId) != null);
        accounts.Put(userId, new([]));
        return userId;
    }

    /// <summary>Returns the stored entry of the password that the caller has sent, or null if the account has no such password.</summary>
    static string? PasswordOf(Account account, LoginParam login) =>
        account.Passwords.Find(stored => Password.Parse(stored).Hash == Sessions.Hash(login.password));

    /// <summary>
    /// Makes a password for a computer, in place of its earlier one. Without a device id, the earlier one can't be found, and stays valid.
    /// </summary>
    string NewPassword(string userId, string device)
    {
        string password = Sessions.Secret(), computer = device == "" ? "" : Sessions.Hash(device);
        var others = accounts.Find(userId)!.Passwords.Where(stored => computer == "" || Password.Parse(stored).Computer != computer);
        accounts.Put(userId, new([.. others.TakeLast(MaxPasswords - 1), $"{new Password(Sessions.Hash(password), computer)}"]));
        return password;
    }

    /// <summary>
    /// Returns the key of a social account after its network has confirmed that the caller is signed in with it. The id alone proves
    /// nothing: it's no secret.
    /// </summary>
    string Confirm(SocialParam social) =>
        Backend.Get<SocialNetwork>().Confirm(social.socialType, social.token) is { } id && id == social.socialId
            ? $"{social.socialType}/{id}" : throw new Refusal("the sign-in isn't confirmed", WrongPassword);

    /// <summary>
    /// Returns the id of the account that a social account is linked to, or null if there's none. For one of the <see cref="SamplePeople"/>
    /// who come with a save, the account and the save are created first.
    /// </summary>
    string? OwnerOf(string socialKey)
    {
        var link = links.Find(socialKey);
        if (link == null && Backend.Get<SocialNetwork>().BeginGame(socialKey) is { } userId) link = links.Put(socialKey, new(userId));
        return link?.UserId;
    }

    /// <summary>
    /// Deletes a computer's password. If it was the account's last one, and no social account is linked, the whole account is deleted.
    /// </summary>
    void Leave(LoginParam login)
    {
        if (accounts.Find(login.userId) is not { } account || PasswordOf(account, login) is not { } password) return;
        if (account.Passwords.Count == 1 && links.Of(login.userId).Length == 0) Backend.Forget(login.userId);
        else accounts.Put(login.userId, account with { Passwords = [.. account.Passwords.Where(known => known != password)] });
    }

    /// <summary>
    /// Leaves an empty account, so that nobody else gets its id. Also deletes the people who can sign in to it, unless they can sign in to
    /// another account with the other social network.
    /// </summary>
    public override void Forget(string user)
    {
        accounts.Put(user, new([]));
        foreach (var (socialKey, _) in links.Of(user))
        {
            links.Remove(socialKey);
            string person = PersonOf(socialKey);
            if (links.All.All(link => PersonOf(link.Key) != person)) Backend.Get<SocialNetwork>().Remove(person);
        }
    }

    /// <summary>Returns the id of the person behind a social account, such as "yui" for "GOOGLE/yui".</summary>
    public static string PersonOf(string socialKey) => socialKey.Split('/', 2)[1];
}
