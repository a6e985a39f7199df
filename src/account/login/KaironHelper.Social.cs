namespace Zephra;

/// <summary>
/// Social accounts: one is linked to an account of the services, and whoever signs in with it gets that one. Signing out changes nothing of
/// that: the computer forgets who was signed in, and keeps his account with his game. Only when somebody else signs in there does it get
/// another one.
/// </summary>
public static partial class KaironHelper
{
    /// <summary>The computer gets one password for the account, however often it asks.</summary>
    sealed record GetSocialId(string socialType, string socialId, string token, string deviceId)
        : JsonCall<Linked>("kairon", "/GetSocialId", "socialUrl");

    sealed record LinkSocialId(string socialType, string socialId, string previousId, string token)
        : JsonCall<Linked>("kairon", "/LinkSocialId", "socialUrl");

    sealed record UnlinkSocialId(string socialType, string socialId, string token)
        : JsonCall<Linked>("kairon", "/UnlinkSocialId", "socialUrl");

    /// <summary>The asking player's own account is taken where another social account leads to it.</summary>
    sealed record Linked(string? result, string? userId, string? password, bool isTaken);

    const string NotFound = "not found";

    /// <summary>One for each home of services.</summary>
    internal static readonly Kept<LoginBridge.TYPE> loggedInType = new("LH_LOGGEDIN_TYPE") { StaysHere = true };

    static readonly Dictionary<LoginBridge.TYPE, LoginBridge> bridges = [];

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

    /// <summary>Once for each network.</summary>
    public static void AddLoginBridge(LoginBridge loginBridge) => bridges[loginBridge.Type] = loginBridge;

    public static LoginBridge? GetLoginBridge(LoginBridge.TYPE type) => bridges.GetValueOrDefault(type);

    public static bool IsCurrentPlatformSupported(LoginBridge.TYPE type)
    {
        bool isSupported = false;
        Guard.Try(() => isSupported = GetLoginBridge(type)?.IsCurrentPlatformSupported == true);
        return isSupported;
    }

    /// <summary>Opens the player's browser. Where his social account has a game already, he chooses between that and this one.</summary>
    public static async Task<LoginResult> SocialLogin(LoginBridge.TYPE type, CancellationToken cancel = default)
    {
        var result = await SignIn(type, cancel);
        LeaveOthers().Forget();
        OnCompleteSocialLogin.Call(result, type);
        return result;
    }

    static async Task<LoginResult> SignIn(LoginBridge.TYPE type, CancellationToken cancel)
    {
        if (GetLoginBridge(type) is not { } bridge) return LoginResult.NotSupportedSocial;
        if (!await MakeReady(cancel)) return LoginResult.QarthLoginFail;
        // If the player quit the game before he had chosen an account, somebody else may sit here now, and the sign-in may have expired.
        if (!IsSocialLoggedIn) bridge.Logout();
        if (!await bridge.Login(cancel)) return LoginResult.NativeLoginFail;
        var result = await Link(bridge);
        if (result == LoginResult.QarthLoginFail) bridge.Logout();
        return result;
    }

    static async Task<LoginResult> Link(LoginBridge bridge)
    {
        var answer = await Find(bridge);
        bool isNew = answer.Value?.result == NotFound;
        if (answer.Value is not { } linked || !answer.IsGood && !isNew) return LoginResult.QarthLoginFail;
        if (linked.userId == UserId)
        {
            LoggedInType = bridge.Type;
            return LoginResult.Success;
        }
        if (isNew && !linked.isTaken)
            return await IsGameSafe() && await Link(bridge, previousId: "") ? LoginResult.Success : LoginResult.QarthLoginFail;
        return await (linked.isTaken ? ChangePlayers(bridge, linked) : ResolveDuplicateLogin(bridge, linked))
            ? LoginResult.SuccessWithResolveDuplicateLogin : LoginResult.QarthLoginFail;
    }

    static async Task<Answer<Linked>> Find(LoginBridge bridge)
    {
        var answer = await Server.Ask(new GetSocialId(bridge.TypeName, bridge.UniqueId, bridge.GetAccessToken(), MirraneHelper.DeviceId));
        return answer is { IsGood: true, Value.userId: null or "" } ? new(default, Trouble.Damaged) : answer;
    }

    /// <summary>The account that belongs to the player's sign-in.</summary>
    static Task<Answer<Linked>> FindLinked() =>
        GetLoginBridge(LoggedInType) is { IsLoggedIn: true } bridge
            ? Find(bridge) : Task.FromResult(new Answer<Linked>(new(NotFound, null, null, false), Trouble.Refused));

    static LinkSocialId LinkOf(LoginBridge bridge, string previousId) =>
        new(bridge.TypeName, bridge.UniqueId, previousId, bridge.GetAccessToken());

    static async Task<bool> Link(LoginBridge bridge, string previousId)
    {
        if (!(await Server.Ask(LinkOf(bridge, previousId))).IsGood) return false;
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
        if (linked.IsGood ? linked.Value.userId == UserId : !IsUnknown(linked.Value?.result)) return LoginResult.Success;
        if (linked.IsGood && await ResolveDuplicateLogin(GetLoginBridge(LoggedInType)!, linked.Value))
            return LoginResult.SuccessWithResolveDuplicateLogin;
        LeaveSocialAccount();
        return LoginResult.Success;
    }

    /// <summary>
    /// Signs out on this computer. The social account stays linked: whoever signs in with it again goes on with the same account.
    /// </summary>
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

    /// <summary>The social account leads to no game any more.</summary>
    public static async Task<bool> DisconnectSocialLogin()
    {
        if (!await MakeReady() || GetLoginBridge(LoggedInType) is not { } bridge) return false;
        if (!(await Server.Ask(new UnlinkSocialId(bridge.TypeName, bridge.UniqueId, bridge.GetAccessToken()))).IsGood) return false;
        LeaveSocialAccount();
        return true;
    }

    /// <summary>The ids that the player's friends have with his social account.</summary>
    public static Task<string[]> GetFriends() => GetLoginBridge(LoggedInType)?.GetFriends() ?? Task.FromResult<string[]>([]);
}
