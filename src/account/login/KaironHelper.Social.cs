namespace Zephra;

/// <summary>
/// Social accounts, such as Google's. Each is linked to one account of the services; several may be linked to the same one. If a player
/// signs in with a social account that isn't linked yet, it's linked to this computer's account. If it's linked to another account, the
/// player has two, and chooses one. After a sign-out the computer keeps its account and the save.
/// </summary>
public static partial class KaironHelper
{
    /// <summary>
    /// Finds the account to which a social account is linked. If that's another account than this computer's, the answer contains a new
    /// password for it. This computer's earlier password for that account is then no longer valid.
    /// </summary>
    sealed record GetSocialId(string socialType, string socialId, string token, string deviceId)
        : JsonCall<Reply>("kairon", "/GetSocialId", "socialUrl");

    /// <summary>
    /// Links a social account to the current account. `previousId` is the account to which it was linked before, or empty.
    /// </summary>
    sealed record LinkSocialId(string socialType, string socialId, string previousId, string token)
        : JsonCall<Reply>("kairon", "/LinkSocialId", "socialUrl")
    {
        internal override bool SavesFirst => true;
    }

    sealed record UnlinkSocialId(string socialType, string socialId, string token)
        : JsonCall<Reply>("kairon", "/UnlinkSocialId", "socialUrl");

    /// <summary>Tells the services that this computer no longer needs the account's password.</summary>
    sealed record LeaveId(string userId, string password) : JsonCall<Reply>("kairon", "/LeaveId", "loginUrl")
    {
        internal override bool SavesFirst => true;

        // Leaves out the password, as this text may get into a log.
        public override string ToString() => nameof(LeaveId);
    }

    const string NotFound = "not found", OthersKey = "KAIRON_OTHER_LOGIN_INFO";

    /// <summary>
    /// The type of the social account with which the player is signed in. Stored separately for each <see cref="Server.HomeName"/>.
    /// </summary>
    internal static readonly Kept<LoginBridge.TYPE> loggedInType = new("LH_LOGGEDIN_TYPE") { StaysHere = true };

    static readonly Dictionary<LoginBridge.TYPE, LoginBridge> bridges = [];

    static IDuplicateLoginResolver duplicateLoginResolver = new DuplicateLoginResolver();

    public static event Action<LoginResult, LoginBridge.TYPE>? OnCompleteSocialLogin;

    public static event Action? OnCompleteSocialLogout;

    public static LoginBridge.TYPE LoggedInType
    {
        get => loggedInType[Server.AtHome("")].Value;
        private set => loggedInType[Server.AtHome("")].Value = value;
    }

    public static bool IsSocialLoggedIn => LoggedInType != LoginBridge.TYPE.NONE;

    public static bool IsReadyToSocialLogin => IsReady && !IsSocialLoggedIn;

    public static void AddLoginBridge(LoginBridge loginBridge) => bridges[loginBridge.Type] = loginBridge;

    public static LoginBridge? GetLoginBridge(LoginBridge.TYPE type) => bridges.GetValueOrDefault(type);

    public static bool IsCurrentPlatformSupported(LoginBridge.TYPE type)
    {
        bool isSupported = false;
        return Guard.Try(() => isSupported = GetLoginBridge(type)?.IsCurrentPlatformSupported == true) && isSupported;
    }

    public static Task<string[]> GetFriends() => GetLoginBridge(LoggedInType)?.GetFriends() ?? Task.FromResult<string[]>([]);

    // ---- Signing in ----

    public static async Task<LoginResult> SocialLogin(LoginBridge.TYPE type, CancellationToken cancel = default)
    {
        var result = await SignIn(type, cancel);
        End(result, type);
        return result;
    }

    static void End(LoginResult result, LoginBridge.TYPE type)
    {
        LeaveOthers().Forget();
        OnCompleteSocialLogin.Call(result, type);
    }

    static async Task<LoginResult> SignIn(LoginBridge.TYPE type, CancellationToken cancel)
    {
        if (GetLoginBridge(type) is not { } bridge) return LoginResult.NotSupportedSocial;
        if (!await MakeReady(cancel)) return LoginResult.QarthLoginFail;
        // Ends an unfinished sign-in: the last player may have quit the game before choosing an account, and somebody else may play now.
        if (!IsSocialLoggedIn) bridge.Logout();
        if (!await bridge.Login(cancel)) return LoginResult.NativeLoginFail;
        var result = await FindAccount(bridge, cancel);
        if (result is LoginResult.QarthLoginFail or LoginResult.NativeLoginFail) bridge.Logout();
        else LoggedInType = type;
        return result;
    }

    /// <summary>
    /// Links the social account to this account. If it's linked to another one, the player chooses between the two. If the player cancels,
    /// a late answer is ignored: they may be signing in with another social account by then.
    /// </summary>
    static async Task<LoginResult> FindAccount(LoginBridge bridge, CancellationToken cancel)
    {
        try
        {
            var linked = await FindLinked(bridge).WaitAsync(cancel);
            if (linked.IsGood && linked.Value.userId != UserId)
            {
                // Somebody else may have played here, and will want to go on elsewhere.
                await MirraneHelper.SendLast().InTime(Server.SlowAnswerSeconds, cancel);
                return await ResolveDuplicateLogin(bridge, linked.Value, cancel);
            }
            bool isLinked = linked.IsGood || linked.Value?.result == NotFound && await Link(bridge);
            return isLinked ? LoginResult.Success : LoginResult.QarthLoginFail;
        }
        catch (OperationCanceledException)
        {
            return LoginResult.NativeLoginFail;
        }
    }

    static async Task<Answer<Reply>> FindLinked(LoginBridge? bridge)
    {
        if (bridge is not { IsLoggedIn: true }) return new(new(NotFound, null, null, null), Trouble.Refused);
        var answer = await Server.Ask(new GetSocialId(bridge.TypeName, bridge.UniqueId, bridge.GetAccessToken(), MirraneHelper.DeviceId));
        return answer is { IsGood: true, Value.userId: null or "" } ? new(default, Trouble.Damaged) : answer;
    }

    /// <summary>
    /// Links the social account to this account. The screen is locked until the answer comes: if the player could cancel, the services
    /// might link the account all the same.
    /// </summary>
    static async Task<bool> Link(LoginBridge bridge, string previousId = "")
    {
        using var turn = ScreenLock.Lock(true);
        return (await Server.Ask(new LinkSocialId(bridge.TypeName, bridge.UniqueId, previousId, bridge.GetAccessToken()))).IsGood;
    }

    /// <summary>
    /// Checks that the social account is still linked to this account: the player may have linked it to another one at another computer. If
    /// there's no answer, nothing changes.
    /// </summary>
    static async Task<LoginResult> CheckSocialLink()
    {
        if (!IsSocialLoggedIn) return LoginResult.Success;
        var bridge = GetLoginBridge(LoggedInType);
        var linked = await FindLinked(bridge);
        bool isElsewhere = linked.IsGood && linked.Value.userId != UserId;
        var result = isElsewhere ? await ResolveDuplicateLogin(bridge!, linked.Value!) : LoginResult.Success;
        if (result == LoginResult.NativeLoginFail || IsUnknown(linked.Value?.result)) LeaveSocialAccount();
        return result == LoginResult.SuccessWithResolveDuplicateLogin ? result : LoginResult.Success;
    }

    // ---- Two accounts ----

    /// <summary>Replaces the current resolver if the new one has a lower executeOrder.</summary>
    public static void SetDuplicateLoginResolver(IDuplicateLoginResolver resolver)
    {
        if (resolver.executeOrder < duplicateLoginResolver.executeOrder) duplicateLoginResolver = resolver;
    }

    /// <summary>
    /// Lets the player choose between this account and the one to which the social account is linked. If the player keeps this account, the
    /// social account is linked to it.
    /// </summary>
    static async Task<LoginResult> ResolveDuplicateLogin(LoginBridge bridge, Reply linked, CancellationToken cancel = default)
    {
        var other = new LoginInfo(linked.userId!, linked.password ?? "");
        Others = [.. Others.Union([Info!, other])];
        var answer = await Server.Ask(new Login(other.userId, other.password)).WaitAsync(cancel);
        if (answer is not { IsGood: true, Value.session: { Length: > 0 } key }) return LoginResult.QarthLoginFail;
        bool wasIn = IsSocialLoggedIn;
        // If the player still has to choose a save of this account, that comes first: otherwise the next question would show one that has
        // just been given up.
        await After.Until(() => !MirraneHelper.IsChoiceDue || wasIn != IsSocialLoggedIn, cancel);
        var before = CurrentState;
        CurrentState = LoginState.DuplicateLogin;
        try
        {
            await After.Until(() => duplicateLoginResolver.IsReadyToResolve || wasIn != IsSocialLoggedIn, cancel);
            if (wasIn != IsSocialLoggedIn) return LoginResult.QarthLoginFail; // the player has signed out meanwhile
            var choice = await duplicateLoginResolver.Execute(UserId!, SessionKey!, other.userId, key).WaitAsync(cancel);
            // The result of ProcessAfterResolve isn't checked: changes that the services don't get now are sent with the next sync.
            if (choice == ResolveDuplicateLoginResult.SelectServer) await GoOnWith(other, key, bridge.Type);
            else if (choice == ResolveDuplicateLoginResult.SelectClient && await Link(bridge, other.userId))
                await duplicateLoginResolver.ProcessAfterResolve(choice);
            else return choice == ResolveDuplicateLoginResult.None ? LoginResult.NativeLoginFail : LoginResult.QarthLoginFail;
            return LoginResult.SuccessWithResolveDuplicateLogin;
        }
        finally
        {
            if (CurrentState == LoginState.DuplicateLogin) CurrentState = before; // a log-in may have ended meanwhile
        }
    }

    /// <summary>
    /// Changes to another account and its save. All preferences are written together, so that the program can be killed at any time. Until
    /// they're on the disk, the credentials of both accounts stay in <see cref="Others"/>.
    /// </summary>
    static Task GoOnWith(LoginInfo account, string key, LoginBridge.TYPE type)
    {
        Task after = Task.CompletedTask;
        info.Value = account;
        SessionKey = key;
        Preferences.Together(() =>
        {
            DeviceSettings.DeletePlayersValues();
            PlayerState.Renew();
            Owner.Value = account.userId;
            LoggedInType = type;
            after = duplicateLoginResolver.ProcessAfterResolve(ResolveDuplicateLoginResult.SelectServer);
        });
        PublishUserId();
        return after;
    }

    /// <summary>
    /// The accounts for which this computer has a password, if there are several. <see cref="LeaveOthers"/> gives up all except the current
    /// one.
    /// </summary>
    static LoginInfo[] Others
    {
        get => Credentials.Read<LoginInfo[]>(OthersKey) ?? [];
        set => Credentials.Write(OthersKey, value.Length > 0 ? value : null);
    }

    /// <summary>
    /// Tells the services that this computer no longer uses the other accounts. An account is then deleted if no other computer and no
    /// social account leads to it. If there's no answer, the next log-in tries again.
    /// </summary>
    static async Task LeaveOthers()
    {
        foreach (var other in Others)
            if (other != Info && (await Server.Ask(new LeaveId(other.userId, other.password))).IsGood)
                Others = [.. Others.Where(known => known != other)];
        if (Others is not [var present] || present != Info) return;
        Info = present;
        Others = [];
    }

    // ---- Signing out ----

    public static void SocialLogout()
    {
        LeaveSocialAccount();
        OnCompleteSocialLogout.Call();
    }

    static void LeaveSocialAccount()
    {
        GetLoginBridge(LoggedInType)?.Logout();
        LoggedInType = LoginBridge.TYPE.NONE;
    }

    /// <summary>Unlinks the social account, so that it no longer leads to any account.</summary>
    public static async Task<bool> DisconnectSocialLogin()
    {
        if (!await MakeReady() || GetLoginBridge(LoggedInType) is not { } bridge) return false;
        if (!(await Server.Ask(new UnlinkSocialId(bridge.TypeName, bridge.UniqueId, bridge.GetAccessToken()))).IsGood) return false;
        LeaveSocialAccount();
        return true;
    }
}
