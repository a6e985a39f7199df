/*
 * Signs the player in through the browser and keeps the result in Credentials under infoKey, from
 * which the properties read it. Login opens a BrowserSignIn, waits for its code, exchanges that
 * for an access token, and asks the network with the token who the player is. Only when all of
 * this has succeeded is anything stored. While Login runs, the field running lets Browse open the
 * same page again.
 */
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// A social network that signs players in on a web page of its own. Its addresses are in the configuration, in the section with its name,
/// such as "google".
/// </summary>
public class BrowserLoginBridge(LoginBridge.TYPE type, string infoKey) : LoginBridge
{
    /// <summary>The time limit for the sign-in. The player may have to find the password first.</summary>
    const double SignInTimeoutSeconds = 600;

    sealed record LoginInfo(string token, string userId, string? displayName = null, string? email = null, string? picture = null);

    /// <summary>
    /// Set only during Login; otherwise null, and Browse does nothing.
    /// </summary>
    BrowserSignIn? running;

    /// <summary>
    /// Read from the credentials at each use, so a login or logout shows at once. It throws if the
    /// file exists but can't be read.
    /// </summary>
    LoginInfo? Info => Credentials.Read<LoginInfo>(infoKey);

    public override bool IsReady => true;
    public override bool IsCurrentPlatformSupported => true;
    public override TYPE Type => type;
    public override string UniqueId => Info?.userId ?? "";
    public override string? DisplayName => Info?.displayName;
    public override string? Email => Info?.email;

    public override string GetAccessToken() => Info?.token ?? "";

    string Setting(string name) => ConfigManager.Get(TypeName.ToLowerInvariant(), name, "");

    public override async Task<bool> Login(CancellationToken cancel = default)
    {
        if (IsLoggedIn) return true;
        if (await Server.Address(Setting("authorizeUrl")) is not { } authorizeUrl
            || await Server.Address(Setting("tokenUrl")) is not { } tokenUrl) return false;
        // Disposed when the method ends, after the finally block has cleared the field, so Browse
        // can't open a page whose local port is closed.
        using var signIn = running = new(authorizeUrl, Setting("clientId"), Setting("scope"));
        try
        {
            IsInBrowser = true;
            Browse();
            var code = signIn.Code(cancel);
            if (!await code.InTime(SignInTimeoutSeconds, cancel)) return false;
            IsInBrowser = false;
            // Cancelling ends the wait with an exception, caught below, but not the request
            // itself. A null code means that the player has refused.
            if (await code is not { } given || await Exchange(tokenUrl, signIn, given).WaitAsync(cancel) is not { } token) return false;
            if (await Ask(Setting("userUrl"), token).WaitAsync(cancel) is not { } user) return false;
            // The networks name the id differently: {"sub": "123"} gives "123", as "id" is
            // missing. An empty id counts as a failure, since UniqueId is empty when nobody is
            // signed in.
            if ((string?)(user["id"] ?? user["sub"]) is not { Length: > 0 } id) return false;
            Credentials.Write(infoKey, new LoginInfo(token, id, (string?)user["name"], (string?)user["email"], PictureOf(user)));
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        finally
        {
            (running, IsInBrowser) = (null, false);
        }
    }

    /// <summary>Returns the address of the player's picture. Facebook has it in a nested object.</summary>
    static string? PictureOf(JObject user) =>
        (string?)(user["picture"] is JObject wrapped ? wrapped.SelectToken("data.url") : user["picture"]);

    public override void Browse()
    {
        if (running != null) Platform.Browse("signin", running.Url);
    }

    /// <summary>Returns the access token for the code that the browser has brought, or null if the social network sends none.</summary>
    async Task<string?> Exchange(string address, BrowserSignIn signIn, string code)
    {
        // The member names are sent as the form's field names, so they can't be renamed. The
        // redirect address and the verifier must come from the sign-in that brought the code, as
        // the network compares them with its first request.
        var form = new
        {
            grant_type = "authorization_code", code, redirect_uri = signIn.RedirectUri, client_id = Setting("clientId"),
            code_verifier = signIn.Verifier,
        };
        var (error, text) = await WebRequestHelper.Post(address, form.ToUriString(), WebRequestHelper.DefaultTimeoutSeconds,
            new Dictionary<string, string> { ["Content-Type"] = "application/x-www-form-urlencoded" });
        return !error.IsError && Json.Compact.TryRead(text, out JObject? answer, out _) ? (string?)answer["access_token"] : null;
    }

    static async Task<JObject?> Ask(string configured, string token)
    {
        if (await Server.Address(configured) is not { } address) return null;
        var (error, text, _) = await WebRequestHelper.Ask(HttpMethod.Get, address, null, WebRequestHelper.DefaultTimeoutSeconds,
            new Dictionary<string, string> { ["Authorization"] = $"Bearer {token}" });
        return !error.IsError && Json.Compact.TryRead(text, out JObject? answer, out _) ? answer : null;
    }

    /// <summary>
    /// Writing null deletes the file and its copy; if the copy stayed, the next read would restore
    /// the sign-in from it.
    /// </summary>
    public override void Logout() => Credentials.Write(infoKey, null);

    /// <summary>
    /// Returns an empty array if nobody is signed in, the request fails or the answer has no "data"
    /// array.
    /// </summary>
    public override async Task<string[]> GetFriends() =>
        Info is { } info && (await Ask(Setting("friendsUrl"), info.token))?["data"] is JArray friends
            ? [.. friends.Select(friend => (string?)friend["id"] ?? "")] : [];
}

/// <summary>
/// The key names the credentials file, so changing it would sign out players who are signed in.
/// </summary>
public sealed class GoogleLoginBridge() : BrowserLoginBridge(TYPE.GOOGLE, "GO_LB_INFO");

public sealed class FacebookLoginBridge() : BrowserLoginBridge(TYPE.FACEBOOK, "FB_LB_INFO");
