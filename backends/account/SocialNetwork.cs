using System.Buffers.Text;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// Stands in for the social networks that players sign in with, by OAuth 2 with PKCE. On its page, the player chooses a sample person. On
/// shared services, where several players could choose the same person, the page asks for a name and a password instead.
/// </summary>
sealed partial class SocialNetwork : Service
{
    static readonly TimeSpan codeLifetime = TimeSpan.FromMinutes(1);

    /// <summary>The authorization code, which the browser brings back to the game. The game exchanges it for a token.</summary>
    sealed record Code(string Network, string Person, string Challenge, string Back, DateTime End);

    /// <summary>An access token. With it, the game proves who has signed in when it links or finds an account.</summary>
    sealed record Token(string Network, string Person);

    sealed record PasswordRequest(string name)
    {
        public PasswordRequest() : this("") { }
    }

    static readonly Dictionary<string, string> networks = new() { ["facebook"] = "Facebook", ["google"] = "Google" };

    readonly Dictionary<string, Code> codes = [];
    readonly Shelf<Token> tokens;
    readonly NamedPeople named;

    [GeneratedRegex(@"^/(art/[a-z0-9_]+\.svg|fonts/[a-z]+\.ttf)$")] private static partial Regex PublicFile { get; }

    public SocialNetwork(Backend backend) : base(backend, "signin")
    {
        tokens = new(backend.Store, "social token", token => token.Person);
        named = new(backend);
        OnRequest("*", ServeFile);
        foreach (var (path, network) in networks)
        {
            OnRequest($"/{path}/authorize", http => Authorize(http, path, network));
            OnRequest($"/{path}/token", http => Exchange(http, path));
            OnRequest($"/{path}/me", http => Tell(http, path, id => Describe(http.Request, id)));
            OnRequest($"/{path}/me/friends", http => Tell(http, path, id => new { data = FriendsOf(id) }));
        }
        // For players who have forgotten their password. Games that have signed in keep their tokens, and so stay signed in.
        OnDeveloper<PasswordRequest>("/password", request =>
        {
            string id = NamedPeople.IdOf(request.name), password = named.Renew(id);
            EndSignIns(id);
            return new { result = "success", reason = "", password };
        });
    }

    static async Task ServeFile(HttpContext http)
    {
        string path = http.Request.Path.Value!["/signin".Length..];
        if (PublicFile.IsMatch(path) && Resources.Bytes(path.StartsWith("/art/") ? $"art/sprites/{path[5..]}" : path[1..]) is { } file)
        {
            http.Response.ContentType = path.EndsWith("svg") ? "image/svg+xml" : "font/ttf";
            await http.Response.Body.WriteAsync(file);
        }
        else http.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    // ---- The page ----

    async Task Authorize(HttpContext http, string path, string network)
    {
        var query = http.Request.Query;
        // The code is only sent to a game on the player's own computer.
        if (!Uri.TryCreate(query["redirect_uri"], UriKind.Absolute, out var back) || back is not { Scheme: "http", Host: "127.0.0.1" })
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
        else if (http.Request.Method != "POST") await Show(http, PageFor(http, network));
        else
        {
            var form = await ReadForm(http.Request);
            var (person, trouble) = await Identify(http, form);
            if (trouble != null) await Show(http, PageFor(http, network, trouble, $"{form["name"]}"));
            else if (person != SamplePeople.NeverAnswers)
            {
                string answer = person is null or "" ? "error=access_denied" : person == SamplePeople.Fails ? "error=server_error"
                    : $"code={Backend.InTurn(() => NewCode(path, person, query["code_challenge"]!, back))}";
                http.Response.Redirect($"{back}?{answer}&state={Uri.EscapeDataString($"{query["state"]}")}");
            }
        }
    }

    /// <summary>
    /// Returns the id of the person who signs in, or "" if they have cancelled. If they can't sign in, returns the reason instead, which
    /// the page then shows.
    /// </summary>
    async Task<(string? Person, string? Trouble)> Identify(HttpContext http, IFormCollection form)
    {
        if (!Backend.IsShared || form["person"] == "") return (form["person"], null);
        Backend.RateLimits.TakeNewAccount(http);
        return await named.Enter($"{form["name"]}", $"{form["password"]}", form.ContainsKey("new"), http.Connection.RemoteIpAddress!);
    }

    string PageFor(HttpContext http, string network, string trouble = "", string name = "")
    {
        string page = Page(http, "signin").Replace("{form}", Page(http, Backend.IsShared ? "password" : "people")).Replace("{0}", network);
        if (Backend.IsShared)
            return page.Replace("{trouble}", trouble).Replace("{name}", WebUtility.HtmlEncode(name))
                .Replace("{longest}", $"{NamedPeople.MaxNameLength}").Replace("{shortest}", $"{NamedPeople.MinPasswordLength}");
        return SamplePeople.All.Aggregate(page, (page, person) => page.Replace($"{{{person.Id}}}",
            $"""<img src="/signin/art/img_avatar_{person.Avatar:D2}.svg" alt="">"""
            + $"""<span lang="{person.Language}"><bdi>{WebUtility.HtmlEncode(person.Name)}</bdi></span>"""));
    }

    // ---- Tokens ----

    string NewCode(string network, string person, string challenge, Uri back)
    {
        foreach (var (old, _) in codes.Where(code => code.Value.End < DateTime.UtcNow).ToArray()) codes.Remove(old);
        string secret = Sessions.Secret();
        if (IsKnown(person)) codes[secret] = new(network, person, challenge, $"{back}", DateTime.UtcNow + codeLifetime);
        return secret;
    }

    async Task Exchange(HttpContext http, string network)
    {
        var form = await ReadForm(http.Request);
        string verifier = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes((string?)form["code_verifier"] ?? "")));
        string? token = Backend.InTurn(() =>
        {
            if (!codes.Remove((string?)form["code"] ?? "", out var code) || code.End < DateTime.UtcNow || code.Network != network
                || code.Challenge != verifier || code.Back != form["redirect_uri"]) return null;
            Backend.RateLimits.TakeNewAccount(http);
            string secret = Sessions.Secret();
            tokens.Put(Sessions.Hash(secret), new(network, code.Person));
            return secret;
        });
        if (token == null) http.Response.StatusCode = StatusCodes.Status400BadRequest;
        await Write(http, token == null ? new { error = "invalid_grant" } : new { access_token = token, token_type = "Bearer" });
    }

    async Task Tell(HttpContext http, string network, Func<string, object> answer)
    {
        string token = $"{http.Request.Headers.Authorization}".Replace("Bearer ", "");
        if (Backend.InTurn(() => Confirm(network, token) is { } person ? answer(person) : null) is { } told) await Write(http, told);
        else await Backend.RefuseKey(http);
    }

    object Describe(HttpRequest request, string id)
    {
        if (SamplePeople.Find(id) is not { } person) return new { id, name = named.Find(id)!.Name };
        string picture = $"{request.Scheme}://{request.Host}/signin/art/img_avatar_{person.Avatar:D2}.svg";
        return new { id, name = person.Name, email = $"{id}@example.com", picture };
    }

    object[] FriendsOf(string person) => person != SamplePeople.HasFriends ? []
        : [.. Backend.Bots.All.Take(3).Select(friend => new { id = friend.Id, name = friend.Name })];

    /// <summary>
    /// Returns the id of the person to whom a token belongs, or null if this network hasn't issued the token, or if it belongs to a sample
    /// person and the services are shared.
    /// </summary>
    public string? Confirm(string network, string token) =>
        tokens.Find(Sessions.Hash(token)) is { } known && known.Network == network.ToLowerInvariant() && IsKnown(known.Person)
            ? known.Person : null;

    /// <summary>Ends a person's sign-ins that are under way.</summary>
    void EndSignIns(string person)
    {
        foreach (var (code, _) in codes.Where(code => code.Value.Person == person).ToArray()) codes.Remove(code);
    }

    /// <summary>Deletes what is stored of a person: the name, the password and the tokens.</summary>
    public void Remove(string person)
    {
        EndSignIns(person);
        foreach (var (hash, _) in tokens.Of(person)) tokens.Remove(hash);
        named.Remove(person);
    }

    bool IsKnown(string person) => named.Find(person) != null || !Backend.IsShared && SamplePeople.Find(person) != null;

    // ---- What sample people have played elsewhere ----

    /// <summary>
    /// Creates the account and save of a sample person who has played already, such as "GOOGLE/yui", and returns the account's id. Null for
    /// any other social account.
    /// </summary>
    public string? BeginGame(string socialKey)
    {
        if (PersonOf(socialKey) is not { Level: > 0 } person) return null;
        string user = Backend.Get<Login>().Create();
        Backend.Get<Sync>().Put(user, "elsewhere", SamplePeople.GameAt(person.Level), UtcNow.AddDays(-23));
        return user;
    }

    /// <summary>
    /// Some sample people seem to play at another computer, too. For them, this changes the account's save as if they had just played
    /// there. The level depends on the hour of the day, so a sign-in in another hour finds another level.
    /// </summary>
    public void PlayOn(string socialKey, string user)
    {
        if (PersonOf(socialKey) is { PlaysOnElsewhere: true } person)
            Backend.Get<Sync>().Put(user, "elsewhere", SamplePeople.GameAt(person.Level + UtcNow.Hour), UtcNow);
    }

    static SamplePeople.Person? PersonOf(string socialKey) => SamplePeople.Find(Login.PersonOf(socialKey));
}
