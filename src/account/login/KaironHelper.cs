using QarthModule.TeamRef;

namespace Zephra;

public enum LoginState { Connected, DuplicateLogin, Disconnected, TryConnect, SessionExpired }

public enum LoginResult { Success, SuccessWithResolveDuplicateLogin, NotSupportedSocial, NativeLoginFail, QarthLoginFail }

/// <summary>
/// The log-in to the player's account on the services. Each installation gets an account automatically. The log-in has five states, and
/// none of them is a dead end:
/// <code>
/// TryConnect      the game asks for a session                                              to Connected, DuplicateLogin, Disconnected
/// Disconnected    no answer, or an error: the game tries again, later each time            to TryConnect
/// Connected       the player is logged in                                                  to DuplicateLogin, Disconnected, SessionExpired
/// DuplicateLogin  the player has two accounts and chooses one                              back to the state before
/// SessionExpired  the password is refused: the game tells the player, and ends             to TryConnect, at the next start
/// </code>
/// </summary>
public static partial class KaironHelper
{
    public sealed record LoginInfo(string userId, string password);

    sealed record CreateId() : JsonCall<Reply>("kairon", "/CreateId", "loginUrl");

    sealed record Login(string userId, string password) : JsonCall<Reply>("kairon", "/Login", "loginUrl")
    {
        // Leaves out the password, as this text may get into a log.
        public override string ToString() => nameof(Login);
    }

    sealed record DeleteId() : JsonCall<Reply>("kairon", "/DeleteId", "loginUrl");

    /// <summary>The answer to all requests of the log-in. Each answer has only some of the members.</summary>
    sealed record Reply(string? result, string? userId, string? password, string? session);

    const string InfoKey = "KAIRON_LOGIN_INFO";

    /// <summary>A session that was renewed less than this number of seconds ago isn't renewed again.</summary>
    const double FreshSeconds = 60;

    /// <summary>The time from the first failed log-in to the next try. After that, each pause is twice as long as the one before.</summary>
    const double FirstPauseSeconds = 10;

    /// <summary>The longest pause between two tries to log in.</summary>
    const double MaxPauseSeconds = 300;

    /// <summary>The id of the account whose save is in the preferences.</summary>
    static readonly Kept<string> owner = new("KAIRON_USER", "") { StaysHere = true };

    static readonly PerRun<LoginInfo?> info = new();
    static readonly PerRun<string?> sessionKey = new();
    static readonly PerRun<LoginState> state = new(() => LoginState.TryConnect);
    static readonly PerRun<int> retries = new();
    static readonly PerRun<double> renewedAt = new(() => double.NegativeInfinity), pause = new(() => FirstPauseSeconds);

    static KaironHelper()
    {
        AddLoginBridge(new GoogleLoginBridge());
        AddLoginBridge(new FacebookLoginBridge());
        World.WasReset += () =>
        {
            (OnBeforeInit, OnSessionExpired, OnCompleteInit) = (null, null, null);
            (OnCompleteSocialLogin, OnCompleteSocialLogout) = (null, null);
        };
    }

    public static event Action? OnBeforeInit, OnSessionExpired;

    /// <summary>Raised after each log-in, successful or not.</summary>
    public static event Action<LoginResult, LoginBridge.TYPE>? OnCompleteInit;

    public static LoginState CurrentState { get => state.Value; private set => state.Value = value; }

    public static int RetryInitCount { get => retries.Value; private set => retries.Value = value; }

    /// <summary>The session key, which goes with every request about the player.</summary>
    public static string? SessionKey { get => sessionKey.Value; private set => sessionKey.Value = value != "" ? value : null; }

    public static string? UserId => info.Value?.userId;

    public static bool IsReady => CurrentState == LoginState.Connected && SessionKey != null;

    static Kept<string> Owner => owner[Server.AtHome("")];

    static LoginInfo? Info
    {
        // The last password for an account has replaced earlier ones.
        get => info.Value ??= Array.FindLast(Others, other => other.userId == Owner.Value) ?? Credentials.Read<LoginInfo>(InfoKey);
        set => Credentials.Write(InfoKey, info.Value = value);
    }

    // ---- Logging in ----

    /// <summary>Tries to log in, at the program's start and again after a failed log-in.</summary>
    public static async Task InitAsync()
    {
        OnBeforeInit.Call();
        CurrentState = LoginState.TryConnect;
        SessionKey = null;
        var result = LoginResult.QarthLoginFail;
        await Guard.Try(async () =>
        {
            if (Info is not { } known) await BeginAccount();
            else if (IsUnknown(await Enter(known))) await Regain(known);
            if (SessionKey != null) result = await CheckSocialLink();
        }, "the login");
        CurrentState = SessionKey == null ? LoginState.Disconnected : LoginState.Connected;
        Debugger.Verbose($"---- Kairon Login Result {result}");
        PublishUserId();
        OnCompleteInit.Call(result, LoggedInType);
        if (IsReady) pause.Value = FirstPauseSeconds;
        (IsReady ? LeaveOthers() : RetryInitAsync()).Forget();
    }

    /// <summary>Logs in again after a pause, or as soon as a lost network comes back. Does nothing if the game has no services.</summary>
    static async Task RetryInitAsync()
    {
        if (await Server.Address(ConfigManager.Get("kairon", "loginUrl", "")) == null) return;
        int retry = ++RetryInitCount;
        double due = Clock.SinceStart + pause.Value;
        pause.Value = Math.Min(pause.Value * 2, MaxPauseSeconds);
        await After.Until(() => Clock.SinceStart >= due || !GlobalNetworkChecker.IsReachable);
        await After.Until(() => GlobalNetworkChecker.IsReachable);
        if (retry == RetryInitCount) await MakeReady();
    }

    /// <summary>Logs in at once if the last log-in has failed, or waits for one that is under way.</summary>
    static async Task<bool> MakeReady(CancellationToken cancel = default)
    {
        // When the player has chosen between two accounts, the log-in may turn out to have failed before.
        await After.Until(() => CurrentState != LoginState.DuplicateLogin || cancel.IsCancellationRequested);
        if (CurrentState == LoginState.Disconnected) InitAsync().Forget();
        await After.Until(() => IsInitFinished || cancel.IsCancellationRequested);
        return IsReady && !cancel.IsCancellationRequested;
    }

    public static bool IsInitFinished => CurrentState is not (LoginState.TryConnect or LoginState.DuplicateLogin);

    /// <summary>Waits until the log-in has ended. Returns false if it has failed, or if another player has taken over meanwhile.</summary>
    public static async Task<bool> WaitReady()
    {
        int player = PlayerState.Version;
        await After.Until(() => IsInitFinished);
        return IsReady && player == PlayerState.Version;
    }

    /// <summary>
    /// Renews the session after a service has refused its key. A new session isn't renewed again at once: if a service refuses the new key,
    /// too, the fault is the service's.
    /// </summary>
    public static void SetSessionExpire(string? key)
    {
        if (!IsReady || key != SessionKey || Clock.SinceStart - renewedAt.Value < FreshSeconds) return;
        renewedAt.Value = Clock.SinceStart;
        Renew().Forget();
    }

    /// <summary>Logs in again for a new session key. If the account is unknown by now, the session has expired for good.</summary>
    static async Task Renew()
    {
        string? answer = await Enter(Info!);
        await After.Until(() => CurrentState != LoginState.DuplicateLogin); // the player may be choosing between two accounts
        if (CurrentState != LoginState.Connected) return;
        if (SessionKey != null)
        {
            // The player may have signed in at another computer and kept the game there. They're asked now, not at the next start.
            var result = await CheckSocialLink();
            if (result == LoginResult.SuccessWithResolveDuplicateLogin) End(result, LoggedInType);
        }
        else if (IsUnknown(answer))
        {
            Debugger.Info("------ KaironHelper :: SessionExpired !!!!!!!!!!!");
            OnSessionExpired.Call();
            CurrentState = LoginState.SessionExpired;
        }
        else
        {
            CurrentState = LoginState.Disconnected;
            RetryInitAsync().Forget();
        }
    }

    // ---- The account ----

    /// <summary>
    /// Whether the services don't accept the account's id or password. A temporary error, such as a lost connection, must not cost the
    /// player the account.
    /// </summary>
    static bool IsUnknown(string? result) => result is NotFound or "wrong password";

    /// <summary>
    /// Logs in to an account. Returns the result that the services have sent. Null if there's none, or if the game has changed to another
    /// account in the meantime.
    /// </summary>
    static async Task<string?> Enter(LoginInfo account)
    {
        var answer = await Server.Ask(new Login(account.userId, account.password));
        if (account != Info) return null;
        SessionKey = answer.IsGood ? answer.Value.session : null;
        if (answer.Value?.result == "deleted") await AccountRemover.LeaveDeletedAccount();
        return answer.Value?.result;
    }

    /// <summary>
    /// Handles an account that the services no longer accept. If the player is signed in, the social account gives them a new password.
    /// Otherwise the game begins a new account.
    /// </summary>
    static async Task Regain(LoginInfo lost)
    {
        var linked = await FindLinked(GetLoginBridge(LoggedInType));
        if (linked is { IsGood: true, Value.password: { Length: > 0 } password } && linked.Value.userId == lost.userId)
            await Enter(Info = lost with { password = password });
        else if (linked.IsGood || IsUnknown(linked.Value?.result)) await BeginAccount();
    }

    static async Task BeginAccount()
    {
        if (await Server.Ask(new CreateId()) is not { IsGood: true, Value: var made }
            || made is not { userId: { Length: > 0 } user, password: { Length: > 0 } password, session: { Length: > 0 } key }) return;
        var account = new LoginInfo(user, password);
        Guard.Try(() => // if the file can't be written, the game goes on: otherwise each further try to log in would create another account
        {
            Others = [.. Others.Where(other => other.userId != UserId)]; // the lost account must not come back
            Credentials.Replace(InfoKey, account);
        });
        info.Value = account;
        SessionKey = key;
        Owner.Value = user;
        if (MirraneHelper.IsKnownToServer) LostAccount.MarkAsLost();
    }

    /// <summary>Passes the player's id on to analytics and support.</summary>
    static void PublishUserId()
    {
        SetAnalyticsUser();
        if (UserId is { } user) Help.SetCustomMetaData(SessionKey == null ? "kairon_fail_user_id" : "kairon_user_id", user);
    }

    /// <summary>Passes the player's id on to analytics. Has no effect while <see cref="Platform.IsReportAllowed"/> is false.</summary>
    internal static void SetAnalyticsUser()
    {
        if (UserId is not { } user) return;
        AnalyticsHelper.SetUserProperty("KaironId", user);
        if (SessionKey != null) AnalyticsHelper.SetUserProperty("kairon_user_id", user, ANALYTICS_TYPE.FIREBASE);
    }

    /// <summary>Deletes the account on the services. If the game has lost the sign-in, the player has to sign in again first.</summary>
    public static async Task<ErrorReason> DeleteUser()
    {
        var result = await Delete();
        if (!result.IsOk) AnalyticsHelper.LogAccountDeleteFailed(result.Reason);
        return result;

        static async Task<ErrorReason> Delete()
        {
            if (!IsReady) return new(false, "Not Logined");
            if (GetLoginBridge(LoggedInType) is { } bridge && !await bridge.Login()) return new(false, "Login Failed");
            if (!await AccountRemover.DeleteTeamRefData()) return new(false, "fail to delete teamref userinfo");
            var answer = await Server.Ask(new DeleteId());
            if (!answer.IsGood)
            {
                TeamDBController.Initialize().Forget(); // the account still exists, so the player registry needs its entry again
                return new(false, answer.Trouble == Trouble.Refused ? answer.Reason : "DeleteId response is null");
            }
            SessionKey = null;
            CurrentState = LoginState.Disconnected;
            return ErrorReason.Ok;
        }
    }

    /// <summary>For tests and the gallery: acts as if the player were logged in.</summary>
    internal static void Pretend(string userId)
    {
        info.Value = new(userId, "");
        SessionKey = "pretended";
        CurrentState = LoginState.Connected;
    }

    internal static void Forget()
    {
        Credentials.DeleteAll();
        info.Value = null;
    }
}
