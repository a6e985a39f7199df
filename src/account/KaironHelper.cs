namespace Zephra;

public enum LoginState { Connected, DuplicateLogin, Disconnected, TryConnect, SessionExpired }

/// Who the player is to the services. Every installation has an account without doing anything.
public static class KaironHelper
{
    public sealed record LoginInfo(string userId, string password);

    sealed record CreateId() : JsonCall<Created>("kairon", "/CreateId", "loginUrl");

    sealed record Login(string userId, string password) : JsonCall<LoggedIn>("kairon", "/Login", "loginUrl")
    {
        // Never into a log.
        public override string ToString() => nameof(Login);
    }

    sealed record Created(string userId, string password, string session);

    sealed record LoggedIn(string session);

    static LoginInfo? info;

    static KaironHelper() => World.Emptied += static () => (info, SessionKey, CurrentState) = (null, null, LoginState.TryConnect);

    public static event Action? OnSessionExpired;

    public static LoginState CurrentState { get; private set; } = LoginState.TryConnect;

    /// Goes with every request that is about the player.
    public static string? SessionKey { get; private set; }

    public static string? UserId => Info?.userId;

    public static bool IsReady => CurrentState == LoginState.Connected && SessionKey != null;

    static LoginInfo? Info
    {
        get => info ??= Credentials.Read<LoginInfo>("KAIRON_LOGIN_INFO");
        set => Credentials.Write("KAIRON_LOGIN_INFO", info = value);
    }

    /// At the program's start.
    public static async Task InitAsync()
    {
        CurrentState = LoginState.TryConnect;
        if (Info is { } known) SessionKey = (await Server.Ask(new Login(known.userId, known.password))).Value?.session;
        else if (await Server.Ask(new CreateId()) is { IsGood: true, Value: { userId: not "", password: not "" } account })
            (Info, SessionKey) = (new(account.userId, account.password), account.session);
        CurrentState = string.IsNullOrEmpty(SessionKey) ? LoginState.Disconnected : LoginState.Connected;
    }

    /// True as soon as the player is logged in, false when that has failed.
    public static async Task<bool> WaitReady()
    {
        await After.Until(static () => CurrentState is not (LoginState.TryConnect or LoginState.DuplicateLogin));
        return IsReady;
    }

    /// The installation has no account any more.
    internal static void Forget() => Info = null;

    /// A service doesn't know that key any more. What it says of an older one, or to somebody without any, means nothing.
    public static void SetSessionExpire(string? key)
    {
        if (key == null || key != SessionKey || CurrentState == LoginState.SessionExpired) return;
        OnSessionExpired.Call();
        CurrentState = LoginState.SessionExpired;
    }
}
