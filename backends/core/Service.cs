using System.Security.Cryptography;
using System.Text;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// The base of the services. The first segment of a service's paths is its name. Handlers run one at a time across all services and so need
/// no locks, except handlers that get the whole <see cref="HttpContext"/>.
/// </summary>
public abstract class Service(Backend backend, string name)
{
    /// <summary>The longest request, in characters: far more than the save of a player who has cleared everything.</summary>
    const int MaxRequestLength = 1_000_000;

    static readonly TextCipher cipher = SharedKeys.Cipher("cloudFunctionKey");

    readonly Dictionary<string, Func<HttpContext, Task>> answers = [];

    public string Name => name;

    internal IEnumerable<string> Paths => answers.Keys.Select(path => $"/{name}{path}");

    protected Backend Backend => backend;
    protected DateTime UtcNow => backend.Clock.UtcNow;

    /// <summary>Adds a handler that runs in parallel with others: it may read and change shared data only within Backend.InTurn.</summary>
    protected void OnRequest(string path, Func<HttpContext, Task> answer) => answers.Add(path, http =>
    {
        backend.RateLimits.Take(Caller.Of(http), http.Request.QueryString.Value!.Length);
        return answer(http);
    });

    /// <summary>Adds a handler that answers anybody. An empty body counts as a new TRequest.</summary>
    protected void On<TRequest>(string path, Func<TRequest, object> answer) where TRequest : new() =>
        On<TRequest>(path, (_, request) => answer(request));

    /// <summary>Adds a handler that answers anybody. It gets the player's id, or null without a session.</summary>
    protected void On<TRequest>(string path, Func<string?, TRequest, object> answer) where TRequest : new() =>
        OnRequest(path, http => Answer<TRequest>(http, request => answer(Caller.Of(http).User, request)));

    /// <summary>Adds a handler that answers only players with a session, and gets the player's id.</summary>
    protected void OnUser<TRequest>(string path, Func<string, TRequest, object> answer) where TRequest : new() =>
        OnRequest(path, http => Caller.Of(http).User is { } user
            ? Answer<TRequest>(http, request => answer(user, request)) : Backend.RefuseKey(http));

    /// <summary>Adds a handler for players' requests without parameters.</summary>
    protected void OnUser(string path, Func<string, object> answer) => OnUser<object>(path, (user, _) => answer(user));

    /// <summary>
    /// Adds a cloud function, for players with a session. Question and answer are encrypted FlatBuffers. The path comes from the question's
    /// type.
    /// </summary>
    protected void OnQuestion<TQuestion, TAnswer>(Func<string, TQuestion, TAnswer> answer)
        where TQuestion : CloudQuestion<TAnswer> where TAnswer : notnull =>
        OnRequest(FlatMessage.Empty<TQuestion>().Path[(name.Length + 1)..], async http =>
    {
        if (Caller.Of(http).User is not { } user)
        {
            await Backend.RefuseKey(http);
            return;
        }
        try
        {
            var question = FlatMessage.Read<TQuestion>(Convert.FromBase64String(cipher.Decrypt(await Read(http.Request))));
            byte[] reply = backend.InTurn(() => FlatMessage.Write(answer(user, question)));
            await http.Response.WriteAsync(cipher.Encrypt(Convert.ToBase64String(reply)));
        }
        catch (Exception e) when (e is Refusal or FormatException or CryptographicException or InvalidDataException)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            await http.Response.WriteAsync(e is Refusal ? e.Message : "unreadable");
        }
    });

    /// <summary>Adds a handler that answers only developers, see <see cref="Backend.IsDeveloper"/>.</summary>
    protected void OnDeveloper<TRequest>(string path, Func<TRequest, object> answer) where TRequest : new() =>
        OnDeveloper(path, http => Answer(http, answer));

    /// <summary>Adds a handler for a developers' command, which has nothing to return.</summary>
    protected void OnDeveloperCommand<TRequest>(string path, Action<TRequest> carryOut) where TRequest : new() =>
        OnDeveloper<TRequest>(path, request =>
        {
            carryOut(request);
            return Done;
        });

    protected void OnDeveloper(string path, Func<HttpContext, Task> answer) =>
        answers.Add(path, http =>
        {
            if (backend.IsDeveloper(http)) return answer(http);
            http.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        });

    /// <summary>The answer that only tells of success.</summary>
    protected static object Done => new { result = "success", reason = "" };

    /// <summary>Trims a text, and cuts it if it's too long instead of refusing it.</summary>
    protected static string Text(string? text, int longest) =>
        text?.Trim() is { } written ? written.Length > longest ? written[..longest] : written : "";

    /// <summary>Deletes what the service stores under a player's id. Called when the account is deleted.</summary>
    public virtual void Forget(string user) { }

    /// <summary>Answers a request. Returns false if the service has no such path.</summary>
    internal async Task<bool> Serve(string path, HttpContext http)
    {
        if (!answers.ContainsKey(path)) path = "*";
        if (!answers.TryGetValue(path, out var answer)) return false;
        http.Features.Set(CallerOf(http.Request, path));
        await answer(http);
        return true;
    }

    /// <summary>
    /// Finds out who sends a request. The session key is in the header apiKey or, for the realtime database, in the query as auth.
    /// </summary>
    Caller CallerOf(HttpRequest request, string path)
    {
        var sessions = backend.Sessions;
        string? user = backend.InTurn(() => sessions.UserOf(request.Headers["apiKey"]) ?? sessions.UserOf(request.Query["auth"]));
        return user != null ? new(name, user, null) : new(name + path, null, request.HttpContext.Connection.RemoteIpAddress);
    }

    protected async Task Answer<TRequest>(HttpContext http, Func<TRequest, object> answer) where TRequest : new()
    {
        string text = await Read(http.Request);
        if (text == "") await Write(http, Run(answer, new()));
        else if (Json.Compact.TryRead(text, out TRequest? request, out _) && NullCheck<TRequest>.Passes(request))
            await Write(http, Run(answer, request));
        else http.Response.StatusCode = StatusCodes.Status400BadRequest;
    }

    /// <summary>
    /// Runs a handler, and writes the answer's JSON in the same turn: the next request could change records in the answer.
    /// </summary>
    ReadyAnswer Run<TRequest>(Func<TRequest, object> answer, TRequest request)
    {
        try
        {
            return backend.InTurn(() => Finish(answer(request)));
        }
        catch (Refusal refusal)
        {
            return Finish(new { result = refusal.Result, reason = refusal.Message });
        }
    }

    static ReadyAnswer Finish(object answer) => answer as ReadyAnswer ?? new([Encoding.UTF8.GetBytes(Json.Compact.Write(answer))]);

    /// <summary>Reads the body; a form is turned into JSON.</summary>
    protected async Task<string> Read(HttpRequest request, int longest = MaxRequestLength)
    {
        Stream body = request.Headers.ContentEncoding == "gzip"
            ? new System.IO.Compression.GZipStream(request.Body, System.IO.Compression.CompressionMode.Decompress) : request.Body;
        using var reader = new StreamReader(body);
        var text = new StringBuilder();
        var part = new char[8192];
        for (int length; (length = await reader.ReadAsync(part)) > 0;)
        {
            backend.RateLimits.Take(Caller.Of(request.HttpContext), length);
            if (text.Append(part, 0, length).Length > longest)
                throw new BadHttpRequestException("Too long", StatusCodes.Status413PayloadTooLarge);
        }
        return request.ContentType == "application/x-www-form-urlencoded" ? Form.ToJson($"{text}") : $"{text}";
    }

    /// <summary>Loads a page in the language that the query names in ui_locales, as in OpenID, or else in the browser's language.</summary>
    protected static string Page(HttpContext http, string name) => Resources.Page(name, http.Request.Query["ui_locales"]
        .Concat(http.Request.GetTypedHeaders().AcceptLanguage.Select(language => language.Value.Value))
        .Select(language => $"{language}".Split('-')[0]));

    protected static Task Show(HttpContext http, string page)
    {
        http.Response.ContentType = "text/html; charset=utf-8";
        return http.Response.WriteAsync(page);
    }

    /// <summary>Returns the fields of the form that a page has sent. Empty if the body is no form.</summary>
    protected static Task<IFormCollection> ReadForm(HttpRequest request) =>
        request.HasFormContentType ? request.ReadFormAsync() : Task.FromResult<IFormCollection>(FormCollection.Empty);

    protected static async Task Write(HttpContext http, object answer)
    {
        var parts = Finish(answer).Parts;
        (http.Response.ContentType, http.Response.ContentLength) = ("application/json; charset=utf-8", parts.Sum(part => part.Length));
        foreach (var part in parts) await http.Response.Body.WriteAsync(part);
    }
}
