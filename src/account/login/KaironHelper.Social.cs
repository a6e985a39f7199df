namespace Zephra;

/// <summary>Social accounts: one is linked to an account of the services, and whoever signs in with it gets that one.</summary>
public static partial class KaironHelper
{
    /// <summary>The computer gets one password for the account, however often it asks.</summary>
    sealed record GetSocialId(string socialType, string socialId, string token, string deviceId)
        : JsonCall<Linked>("kairon", "/GetSocialId", "socialUrl");

    sealed record LinkSocialId(string socialType, string socialId, string previousId, string token)
        : JsonCall<Linked>("kairon", "/LinkSocialId", "socialUrl");

    sealed record UnlinkSocialId(string socialType, string socialId, string token)
        : JsonCall<Linked>("kairon", "/UnlinkSocialId", "socialUrl");

    sealed record Linked(string? result, string? userId, string? password);

    const string NotLinked = "not found";

    /// <summary>At each home of services.</summary>
    internal static readonly Kept<LoginBridge.TYPE> loggedInType = new("LH_LOGGEDIN_TYPE") { StaysHere = true };

    static readonly LoginBridge[] bridges = [new(LoginBridge.TYPE.GOOGLE, "GO_LB_INFO"), new(LoginBridge.TYPE.FACEBOOK, "FB_LB_INFO")];

    public static event Action<LoginResult, LoginBridge.TYPE>? OnCompleteSocialLogin;

    public static event Action? OnCompleteSocialLogout;

    /// <summary>What the player is signed in with.</summary>
    public static LoginBridge.TYPE LoggedInType
    {
        get => loggedInType[Server.AtHome("")].Value;
        private set => loggedInType[Server.AtHome("")].Value = value;
    }

    public static bool IsSocialLoggedIn => LoggedInType != LoginBridge.TYPE.NONE;

    public static bool IsReadyToSocialLogin => IsReady && !IsSocialLoggedIn;

    public static LoginBridge? GetLoginBridge(LoginBridge.TYPE type) => Array.Find(bridges, bridge => bridge.Type == type);

    /// <summary>Opens the player's browser. Where his social account has a game already, he chooses between that and this one.</summary>
    public static async Task<LoginResult> SocialLogin(LoginBridge.TYPE type, CancellationToken cancel = default)
    {
        var result = await SignIn(type, cancel);
        OnCompleteSocialLogin.Call(result, type);
        return result;
    }

    static async Task<LoginResult> SignIn(LoginBridge.TYPE type, CancellationToken cancel)
    {
        if (GetLoginBridge(type) is not { } bridge) return LoginResult.NotSupportedSocial;
        if (!await MakeReady()) return LoginResult.QarthLoginFail;
        // If the player quit the game before he had chosen an account, somebody else may sit here now, and the sign-in may have expired.
        if (!IsSocialLoggedIn) bridge.Logout();
        if (!await bridge.Login(cancel)) return LoginResult.NativeLoginFail;
        var result = await Link(bridge);
        if (result == LoginResult.QarthLoginFail) bridge.Logout();
        return result;
    }

    static async Task<LoginResult> Link(LoginBridge bridge)
    {
        var linked = await Find(bridge);
        if (linked.Value?.result == NotLinked)
            return await Link(bridge, previousId: "") ? LoginResult.Success : LoginResult.QarthLoginFail;
        if (!linked.IsGood) return LoginResult.QarthLoginFail;
        if (linked.Value.userId != UserId)
            return await ResolveDuplicateLogin(bridge, linked.Value)
                ? LoginResult.SuccessWithResolveDuplicateLogin : LoginResult.QarthLoginFail;
        LoggedInType = bridge.Type;
        return LoginResult.Success;
    }

    static Task<Answer<Linked>> Find(LoginBridge bridge) =>
        Server.Ask(new GetSocialId(bridge.TypeName, bridge.UniqueId, bridge.Token, MirraneHelper.DeviceId));

    /// <summary>The account that belongs to the player's sign-in; refused where he has none.</summary>
    static Task<Answer<Linked>> FindLinked() =>
        GetLoginBridge(LoggedInType) is { IsLoggedIn: true } bridge
            ? Find(bridge) : Task.FromResult(new Answer<Linked>(null, Trouble.Refused));

    static async Task<bool> Link(LoginBridge bridge, string previousId)
    {
        if (!(await Server.Ask(new LinkSocialId(bridge.TypeName, bridge.UniqueId, previousId, bridge.Token))).IsGood) return false;
        LoggedInType = bridge.Type;
        return true;
    }

    /// <summary>
    /// At the start: the player may have linked his social account to another one meanwhile. Without an answer all stays as it is.
    /// </summary>
    static async Task<LoginResult> CheckSocialLink()
    {
        if (!IsSocialLoggedIn) return LoginResult.Success;
        var linked = await FindLinked();
        if (linked.IsGood ? linked.Value.userId == UserId : linked.Trouble != Trouble.Refused) return LoginResult.Success;
        if (linked.IsGood && await ResolveDuplicateLogin(GetLoginBridge(LoggedInType)!, linked.Value))
            return LoginResult.SuccessWithResolveDuplicateLogin;
        LeaveSocialAccount();
        return LoginResult.Success;
    }

    /// <summary>
    /// Signs out on this computer. The social account stays linked: whoever signs in with it again goes on with the same account.
    /// </summary>
    internal static void LeaveSocialAccount()
    {
        GetLoginBridge(LoggedInType)?.Logout();
        LoggedInType = LoginBridge.TYPE.NONE;
    }

    /// <summary>The player goes on with this account's game, to which his social account moves then, or with the other account's.</summary>
    static async Task<bool> ResolveDuplicateLogin(LoginBridge bridge, Linked linked)
    {
        if (linked is not { userId: { Length: > 0 } userId, password: { Length: > 0 } password }) return false;
        if (await Server.Ask(new Login(userId, password)) is not { IsGood: true, Value.session: { Length: > 0 } key }) return false;
        var before = CurrentState;
        CurrentState = LoginState.DuplicateLogin;
        try
        {
            return await MirraneHelper.ResolveDuplicateLogin(key, adopt => Switch(new(userId, password), key, bridge.Type, adopt)) switch
            {
                ResolveDataConflictResult.SelectServer => true,
                ResolveDataConflictResult.SelectClient => await Link(bridge, previousId: userId),
                _ => false,
            };
        }
        finally
        {
            // The session may have expired meanwhile.
            if (CurrentState == LoginState.DuplicateLogin) CurrentState = before;
        }
    }

    /// <summary>
    /// The game goes on here with a new account of its own: whoever signs in next has nothing to do with the last one. False where that
    /// can't be had now.
    /// </summary>
    public static async Task<bool> SocialLogout()
    {
        if (!await MakeReady() || await Create() is not var (account, key)) return false;
        GetLoginBridge(LoggedInType)?.Logout();
        Switch(account, key, LoginBridge.TYPE.NONE, MirraneHelper.ForgetServer);
        OnCompleteSocialLogout.Call();
        await MirraneHelper.Sync();
        return true;
    }

    /// <summary>The social account leads to no game any more.</summary>
    public static async Task<bool> DisconnectSocialLogin()
    {
        if (!await MakeReady() || GetLoginBridge(LoggedInType) is not { } bridge) return false;
        if (!(await Server.Ask(new UnlinkSocialId(bridge.TypeName, bridge.UniqueId, bridge.Token))).IsGood) return false;
        LeaveSocialAccount();
        return true;
    }

    /// <summary>The ids that the player's friends have with his social account.</summary>
    public static Task<string[]> GetFriends() => GetLoginBridge(LoggedInType)?.GetFriends() ?? Task.FromResult<string[]>([]);
}
