namespace Zephra;

/// <summary>
/// The computer goes on with another account: the player has two and chooses, or somebody else has signed out here before him.
/// </summary>
public static partial class KaironHelper
{
    /// <summary>The computer has no use for this password any more.</summary>
    sealed record LeaveId(string userId, string password) : JsonCall<Linked>("kairon", "/LeaveId", "loginUrl")
    {
        internal override bool SavesFirst => true;

        // Never into a log.
        public override string ToString() => nameof(LeaveId);
    }

    const string OthersKey = "KAIRON_OTHER_LOGIN_INFO";

    static readonly PerWorld<bool> isTaken = new();

    static IDuplicateLoginResolver duplicateLoginResolver = new DuplicateLoginResolver();

    /// <summary>Takes the place of the present one where its order is lower.</summary>
    public static void SetDuplicateLoginResolver(IDuplicateLoginResolver resolver)
    {
        if (resolver.executeOrder < duplicateLoginResolver.executeOrder) duplicateLoginResolver = resolver;
    }

    /// <summary>
    /// The player is signing in where somebody else has signed out. The game here isn't his: he goes on with his own, and isn't asked.
    /// </summary>
    internal static bool IsGameTaken { get => isTaken.Value; private set => isTaken.Value = value; }

    /// <summary>The services have all of the game here.</summary>
    static async Task<bool> IsGameSafe()
    {
        if (await MirraneHelper.Sync() == SyncResult.Fail) return false;
        await After.Until(static () => !MirraneHelper.IsUploading);
        return true;
    }

    /// <summary>The player goes on with this account's game, to which his social account moves then, or with the other account's.</summary>
    static async Task<bool> ResolveDuplicateLogin(LoginBridge bridge, Linked linked)
    {
        if (linked is not { userId: { Length: > 0 } userId, password: { Length: > 0 } password }) return false;
        var other = new LoginInfo(userId, password);
        Others = [.. Others, Info!, other];
        if (await Server.Ask(new Login(userId, password)) is not { IsGood: true, Value.session: { Length: > 0 } key }) return false;
        var before = CurrentState;
        CurrentState = LoginState.DuplicateLogin;
        try
        {
            var resolver = duplicateLoginResolver;
            await After.Until(() => IsGameTaken || resolver.IsReadyToResolve);
            var choice = await resolver.Execute(UserId!, SessionKey!, userId, key);
            var after = Task.FromResult(true);
            if (choice == ResolveDuplicateLoginResult.Error) return false;
            if (choice == ResolveDuplicateLoginResult.SelectServer)
                Switch(other, key, bridge.Type, () => after = resolver.ProcessAfterResolve(choice));
            else if (IsGameTaken) Switch(other, key, bridge.Type, MirraneHelper.ForgetServer); // nobody has played there yet
            else if (await Link(bridge, previousId: userId)) after = resolver.ProcessAfterResolve(choice);
            else return false;
            await after; // what the services don't hear now the next sync tells them
            return true;
        }
        finally
        {
            // The session may have expired meanwhile.
            if (CurrentState == LoginState.DuplicateLogin) CurrentState = before;
        }
    }

    /// <summary>
    /// Somebody else has signed out here. He finds his game again when he signs in; the player goes on with his own, or begins one, and
    /// meets nothing of the other.
    /// </summary>
    static async Task<bool> ChangePlayers(LoginBridge bridge, Linked linked)
    {
        IsGameTaken = true;
        try
        {
            return await IsGameSafe() && (linked.userId == null ? await BeginAccountFor(bridge) : linked) is { } own
                && await ResolveDuplicateLogin(bridge, own);
        }
        finally
        {
            IsGameTaken = false;
        }
    }

    /// <summary>A new account, to which the social account leads.</summary>
    static async Task<Linked?> BeginAccountFor(LoginBridge bridge) =>
        await Create() is var (account, key) && (await Server.Ask(LinkOf(bridge, "") with { SessionKey = key })).IsGood
            ? new(null, account.userId, account.password, false) : null;

    /// <summary>
    /// From now on the player has another account. Nothing stays of the game that was here, and the change brings what belongs to the
    /// account into the preferences: it's his together with that, whenever the program ends.
    /// </summary>
    static void Switch(LoginInfo account, string key, LoginBridge.TYPE type, Action change)
    {
        Credentials.Write(InfoKey, Info); // so far it may only stand where the new one comes now
        Credentials.Write(NextInfoKey, account);
        Preferences.Together(() =>
        {
            DeviceSettings.KeepOnly();
            PlayerState.Forget();
            change();
            nextUser[Server.AtHome("")].Value = account.userId;
            LoggedInType = type;
        });
        (info.Value, SessionKey) = (account, key);
        PlayerState.Forget();
        TellUserId();
    }

    /// <summary>Accounts between which the computer has changed. All but the present one are to be left.</summary>
    static LoginInfo[] Others
    {
        get => Credentials.Read<LoginInfo[]>(OthersKey) ?? [];
        set => Credentials.Write(OthersKey, value.Length > 0 ? value : null);
    }

    /// <summary>
    /// An account to which nothing else leads is over then: its team gets another leader, and it leaves the boards. What the services
    /// don't hear now they hear after the next login.
    /// </summary>
    static async Task LeaveOthers()
    {
        foreach (var other in Others)
            if (other == Info || (await Server.Ask(new LeaveId(other.userId, other.password))).IsGood)
                Others = [.. Others.Where(known => known != other)];
    }
}
