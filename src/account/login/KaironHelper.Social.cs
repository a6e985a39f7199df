namespace Zephra;

/// Social accounts: one is linked to an account of the services, and whoever signs in with it gets that one.
public static partial class KaironHelper
{
    sealed record GetSocialId(string socialType, string socialId, string token) : JsonCall<Linked>("kairon", "/GetSocialId", "socialUrl");

    sealed record LinkSocialId(string socialType, string socialId, string previousId, string token)
        : JsonCall<Linked>("kairon", "/LinkSocialId", "socialUrl");

    sealed record UnlinkSocialId(string socialType, string socialId, string token) : JsonCall<Linked>("kairon", "/UnlinkSocialId", "socialUrl");

    sealed record Linked(string? result, string? userId, string? password);

    const string NotLinked = "not found";

    static readonly LoginBridge[] bridges = [new(LoginBridge.TYPE.GOOGLE, "GO_LB_INFO"), new(LoginBridge.TYPE.FACEBOOK, "FB_LB_INFO")];

    /// What the player is signed in with.
    public static LoginBridge.TYPE LoggedInType
    {
        get => (LoginBridge.TYPE)Preferences.GetInt("LH_LOGGEDIN_TYPE");
        private set => PrefsHelper.SetInt("LH_LOGGEDIN_TYPE", (int)value);
    }

    public static bool IsSocialLoggedIn => LoggedInType != LoginBridge.TYPE.NONE;

    public static bool IsReadyToSocialLogin => IsReady && !IsSocialLoggedIn;

    public static LoginBridge? GetLoginBridge(LoginBridge.TYPE type) => Array.Find(bridges, bridge => bridge.Type == type);

    /// Opens the player's browser. Where his social account has a game already, he chooses between that and this one.
    public static async Task<LoginResult> SocialLogin(LoginBridge.TYPE type, CancellationToken cancel = default)
    {
        if (GetLoginBridge(type) is not { } bridge) return LoginResult.NotSupportedSocial;
        if (!IsReady) return LoginResult.QarthLoginFail;
        // Who quit the game before he had chosen one may be somebody else, and his sign-in may be over.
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
            return await ResolveDuplicateLogin(bridge, linked.Value) ? LoginResult.SuccessWithResolveDuplicateLogin : LoginResult.QarthLoginFail;
        LoggedInType = bridge.Type;
        return LoginResult.Success;
    }

    static Task<Answer<Linked>> Find(LoginBridge bridge) => Server.Ask(new GetSocialId(bridge.TypeName, bridge.UniqueId, bridge.Token));

    static async Task<bool> Link(LoginBridge bridge, string previousId)
    {
        if (!(await Server.Ask(new LinkSocialId(bridge.TypeName, bridge.UniqueId, previousId, bridge.Token))).IsGood) return false;
        LoggedInType = bridge.Type;
        return true;
    }

    /// At the start: the player may have linked his social account to another one meanwhile. Without an answer all stays as it is.
    static async Task CheckSocialLink()
    {
        if (!IsSocialLoggedIn) return;
        var linked = GetLoginBridge(LoggedInType) is { IsLoggedIn: true } bridge ? await Find(bridge) : new(null, Trouble.Refused);
        if (linked.Trouble == Trouble.Refused || linked.IsGood && linked.Value.userId != UserId && !await ResolveDuplicateLogin(GetLoginBridge(LoggedInType)!, linked.Value))
            LeaveSocialAccount();
    }

    /// Here. It stays linked: whoever signs in with it again goes on with the same account.
    internal static void LeaveSocialAccount()
    {
        GetLoginBridge(LoggedInType)?.Logout();
        LoggedInType = LoginBridge.TYPE.NONE;
    }

    /// The player goes on with this account's game, to which his social account moves then, or with the other account's.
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
            // It may have expired meanwhile.
            if (CurrentState == LoginState.DuplicateLogin) CurrentState = before;
        }
    }

    /// The game goes on here with a new account of its own: whoever signs in next has nothing to do with the last one. False where that
    /// can't be had now.
    public static async Task<bool> SocialLogout()
    {
        if (!IsReady || await Create() is not var (account, key)) return false;
        GetLoginBridge(LoggedInType)?.Logout();
        Switch(account, key, LoginBridge.TYPE.NONE, MirraneHelper.ForgetServer);
        await MirraneHelper.Sync();
        return true;
    }

    /// The social account leads to no game any more.
    public static async Task<bool> DisconnectSocialLogin()
    {
        if (!IsReady || GetLoginBridge(LoggedInType) is not { } bridge) return false;
        if (!(await Server.Ask(new UnlinkSocialId(bridge.TypeName, bridge.UniqueId, bridge.Token))).IsGood) return false;
        LeaveSocialAccount();
        return true;
    }

    /// The ids that the player's friends have with his social account.
    public static Task<string[]> GetFriends() => GetLoginBridge(LoggedInType)?.GetFriends() ?? Task.FromResult<string[]>([]);
}
