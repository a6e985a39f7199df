using QarthModule.ChampionsLeague;
using QarthModule.TeamRef;

namespace Zephra;

public enum LoginState { Connected, DuplicateLogin, Disconnected, TryConnect, SessionExpired }

public enum LoginResult { Success, SuccessWithResolveDuplicateLogin, NotSupportedSocial, NativeLoginFail, QarthLoginFail }

/// Who the player is to the services. Every installation has an account without doing anything; with a social account its player finds his
/// game again on another computer.
public static partial class KaironHelper
{
    public sealed record LoginInfo(string userId, string password);

    sealed record CreateId() : JsonCall<Created>("kairon", "/CreateId", "loginUrl");

    sealed record Login(string userId, string password) : JsonCall<LoggedIn>("kairon", "/Login", "loginUrl")
    {
        // Never into a log.
        public override string ToString() => nameof(Login);
    }

    sealed record DeleteId() : JsonCall<LoggedIn>("kairon", "/DeleteId", "loginUrl");

    sealed record Created(string? userId, string? password, string? session);

    sealed record LoggedIn(string? result, string? session);

    /// The account, and the one that takes its place as soon as the preferences name it: what belongs to it arrives together with the name.
    const string InfoKey = "KAIRON_LOGIN_INFO", NextInfoKey = "KAIRON_NEXT_LOGIN_INFO", NextKey = "KAIRON_NEXT_USER";

    const double FreshSeconds = 60;

    static LoginInfo? info;
    static double loggedInAt;

    static KaironHelper() => World.Emptied += static () => (info, SessionKey, CurrentState) = (null, null, LoginState.TryConnect);

    public static event Action? OnSessionExpired;

    public static LoginState CurrentState { get; private set; } = LoginState.TryConnect;

    /// Goes with every request that is about the player.
    public static string? SessionKey { get; private set; }

    public static string? UserId => Info?.userId;

    public static bool IsReady => CurrentState == LoginState.Connected && SessionKey != null;

    static LoginInfo? Info
    {
        get
        {
            if (info != null) return info;
            if (Credentials.Read<LoginInfo>(NextInfoKey) is not { } next) return info = Credentials.Read<LoginInfo>(InfoKey);
            if (Preferences.GetText(NextKey) == next.userId) Credentials.Write(InfoKey, next);
            Credentials.Write(NextInfoKey, null);
            return info = Credentials.Read<LoginInfo>(InfoKey);
        }
        set => Credentials.Write(InfoKey, info = value);
    }

    /// At the program's start.
    public static async Task InitAsync()
    {
        CurrentState = LoginState.TryConnect;
        try
        {
            await LogIn();
            if (!string.IsNullOrEmpty(SessionKey)) await CheckSocialLink();
        }
        finally
        {
            CurrentState = string.IsNullOrEmpty(SessionKey) ? LoginState.Disconnected : LoginState.Connected;
        }
        loggedInAt = Clock.SinceStart;
        Debugger.Verbose($"---- Kairon Login Result {CurrentState}");
        TellUserId();
    }

    /// To analysts and to those who help.
    static void TellUserId()
    {
        if (UserId is not { } user) return;
        TellAnalysts();
        Help.SetCustomMetaData(string.IsNullOrEmpty(SessionKey) ? "kairon_fail_user_id" : "kairon_user_id", user);
    }

    /// They hear nothing before the player has agreed to that.
    internal static void TellAnalysts()
    {
        if (UserId is not { } user) return;
        AnalyticsHelper.SetUserProperty("KaironId", user);
        if (!string.IsNullOrEmpty(SessionKey)) AnalyticsHelper.SetUserProperty("kairon_user_id", user, ANALYTICS_TYPE.FIREBASE);
    }

    static async Task LogIn()
    {
        if (Info is not { } known)
        {
            await BeginAccount();
            return;
        }
        var answer = await Server.Ask(new Login(known.userId, known.password));
        switch (answer.Value?.result)
        {
            case "deleted":
                AccountRemover.LeaveDeletedAccount().Forget();
                break;
            case "not found":
                // The services have another home than last time. The game goes on with a new account and brings everything along.
                await BeginAccount();
                break;
            default:
                SessionKey = answer.IsGood ? answer.Value.session : null;
                break;
        }
    }

    static async Task BeginAccount()
    {
        if (await Create() is not var (account, key)) return;
        (Info, SessionKey) = (account, key);
        LeaveSocialAccount();
    }

    static async Task<(LoginInfo Info, string Key)?> Create() =>
        await Server.Ask(new CreateId()) is { IsGood: true, Value: { userId: { Length: > 0 } id, password: { Length: > 0 } password, session: { Length: > 0 } key } }
            ? (new(id, password), key) : null;

    /// From now on the player has another account. The change brings what belongs to it into the preferences: it's his together with that,
    /// whenever the program ends.
    static void Switch(LoginInfo account, string key, LoginBridge.TYPE type, Action change)
    {
        Credentials.Write(NextInfoKey, account);
        Preferences.Together(() =>
        {
            change();
            PrefsHelper.SetText(NextKey, account.userId);
            LoggedInType = type;
        });
        (info, SessionKey) = (account, key);
        PlayerState.Forget();
        TellUserId();
    }

    /// True as soon as the player is logged in, false when that has failed.
    public static async Task<bool> WaitReady()
    {
        await After.Until(static () => CurrentState is not (LoginState.TryConnect or LoginState.DuplicateLogin));
        return IsReady;
    }

    /// A service doesn't know that key any more: the login decides whether the player gets another one. What is said of an older key, or to
    /// somebody without any, means nothing, and who refuses a fresh one has a trouble of his own.
    public static void SetSessionExpire(string? key)
    {
        if (key == null || key != SessionKey || !IsReady || Clock.SinceStart - loggedInAt < FreshSeconds) return;
        loggedInAt = Clock.SinceStart;
        Renew(Info!).Forget();
    }

    static async Task Renew(LoginInfo known)
    {
        var answer = await Server.Ask(new Login(known.userId, known.password));
        if (known != Info || !IsReady) return;
        if (answer.IsGood) SessionKey = answer.Value.session;
        else if (answer.Value?.result == "deleted") await AccountRemover.LeaveDeletedAccount();
        else if (answer.Trouble == Trouble.Refused)
        {
            Debugger.Info("------ KaironHelper :: SessionExpired !!!!!!!!!!!");
            OnSessionExpired.Call();
            CurrentState = LoginState.SessionExpired;
        }
    }

    /// The account and all that the services keep of the player. Who has linked it signs in once more before.
    public static async Task<ErrorReason> DeleteUser()
    {
        var result = await Delete();
        if (!result.IsOk) AnalyticsHelper.LogAccountDeleteFailed(result.Reason);
        return result;

        static async Task<ErrorReason> Delete()
        {
            if (!IsReady) return new(false, "Not Logined");
            if (GetLoginBridge(LoggedInType) is { } bridge && !await bridge.Login()) return new(false, "Login Failed");
            // What is kept elsewhere goes first: nobody could ask for it without the account.
            if (!await TeamDBController.RequestDeleteUser()) return new(false, "fail to delete teamref userinfo");
            await ChampionsLeagueManager.RequestDeleteUser();
            var answer = await Server.Ask(new DeleteId());
            if (!answer.IsGood) return new(false, answer.Trouble == Trouble.Refused ? answer.Reason : "DeleteId response is null");
            (SessionKey, CurrentState) = (null, LoginState.Disconnected);
            return ErrorReason.Ok;
        }
    }

    /// For tests and the gallery, where somebody else answers for the services: the player is logged in.
    internal static void Pretend(string userId) => (info, SessionKey, CurrentState) = (new(userId, ""), "pretended", LoginState.Connected);

    /// The installation has no account any more.
    internal static void Forget()
    {
        foreach (string key in (string[])[InfoKey, NextInfoKey]) Credentials.Write(key, null);
        foreach (var bridge in bridges) bridge.Logout();
        info = null;
    }
}
