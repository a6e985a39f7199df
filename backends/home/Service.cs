using System.Net;
using System.Security.Cryptography;
using System.Text;
using Zephra.Engine;

namespace Zephra.Backends;

/// One of the services. Its name is the first word of its addresses. All that it answers by On and OnUser runs by itself: no other request,
/// of this service or of another, comes in between.
public abstract class Service(Backend home, string name)
{
    /// More than any game has to say.
    const int LongestRequest = 4 * 1024 * 1024;

    static readonly TextCipher cipher = SharedKeys.Cipher("cloudFunctionKey");

    readonly Dictionary<string, Func<HttpContext, Task>> answers = [];

    public string Name => name;

    internal IEnumerable<string> Paths => answers.Keys.Select(path => $"/{name}{path}");

    protected Backend Home => home;
    protected DateTime UtcNow => home.Clock.UtcNow;

    /// Answers a request by itself, without waiting for a turn.
    protected void OnRequest(string path, Func<HttpContext, Task> answer) => answers.Add(path, answer);

    /// Anybody may ask. An empty request is a new one.
    protected void On<TRequest>(string path, Func<TRequest, object> answer) where TRequest : new() =>
        On<TRequest>(path, (_, request) => answer(request));

    /// The first value is the player's id, if he has a session.
    protected void On<TRequest>(string path, Func<string?, TRequest, object> answer) where TRequest : new() =>
        answers.Add(path, http => Answer<TRequest>(http, request => answer(home.UserOf(http), request)));

    /// Only players with a session may ask; the first value is the player's id.
    protected void OnUser<TRequest>(string path, Func<string, TRequest, object> answer) where TRequest : new() =>
        answers.Add(path, async http =>
    {
        if (home.UserOf(http) is { } user) await Answer<TRequest>(http, request => answer(user, request));
        else await Backend.RefuseKey(http);
    });

    /// The same for requests that say nothing but who asks.
    protected void OnUser(string path, Func<string, object> answer) => OnUser<object>(path, (user, _) => answer(user));

    /// Players with a session ask in the cloud functions' form: enciphered FlatBuffers, both ways.
    protected void OnMessage<TRequest>(string path, Func<string, TRequest, object> answer) => OnRequest(path, async http =>
    {
        if (home.UserOf(http) is not { } user)
        {
            await Backend.RefuseKey(http);
            return;
        }
        try
        {
            var request = FlatMessage.Read<TRequest>(Convert.FromBase64String(cipher.Decrypt(await Read(http.Request) ?? "")));
            byte[] reply = home.InTurn(() => FlatMessage.Write(answer(user, request)));
            await http.Response.WriteAsync(cipher.Encrypt(Convert.ToBase64String(reply)));
        }
        catch (Exception e) when (e is Refusal or FormatException or CryptographicException or InvalidDataException)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            await http.Response.WriteAsync(e is Refusal ? e.Message : "unreadable");
        }
    });

    /// Only developers on this machine may ask.
    protected void OnLocal<TRequest>(string path, Func<TRequest, object> answer) where TRequest : new() =>
        OnLocal(path, http => Answer(http, answer));

    protected void OnLocal(string path, Func<HttpContext, Task> answer) =>
        OnRequest(path, http => http.Connection.RemoteIpAddress is { } caller && IPAddress.IsLoopback(caller)
            ? answer(http) : Backend.RefuseKey(http));

    /// Cuts a text that is too long, instead of refusing it.
    protected static string Text(string? text, int longest) =>
        text?.Trim() is { } written ? written.Length > longest ? written[..longest] : written : "";

    /// Deletes all that the service keeps of a player who has deleted his account.
    public virtual void Forget(string user) { }

    /// False where there's no such address.
    internal async Task<bool> Serve(string path, HttpContext http)
    {
        if (!answers.TryGetValue(path, out var answer) && !answers.TryGetValue("*", out answer)) return false;
        await answer(http);
        return true;
    }

    protected async Task Answer<TRequest>(HttpContext http, Func<TRequest, object> answer) where TRequest : new()
    {
        if (await Read(http.Request) is not { } text) http.Response.StatusCode = StatusCodes.Status413PayloadTooLarge;
        else if (text == "") await Write(http, Run(answer, new()));
        else if (Json.Compact.TryRead(text, out TRequest? request, out _) && Whole<TRequest>.Is(request))
            await Write(http, Run(answer, request));
        else http.Response.StatusCode = StatusCodes.Status400BadRequest;
    }

    /// Made into text before the turn ends: the answer may hold records that the next request changes.
    ReadyAnswer Run<TRequest>(Func<TRequest, object> answer, TRequest request)
    {
        try
        {
            return home.InTurn(() => Finish(answer(request)));
        }
        catch (Refusal refusal)
        {
            return Finish(new { result = refusal.Result, reason = refusal.Message });
        }
    }

    static ReadyAnswer Finish(object answer) => answer as ReadyAnswer ?? new([Encoding.UTF8.GetBytes(Json.Compact.Write(answer))]);

    /// As JSON, where it came as a form. Null where it's too long.
    protected static async Task<string?> Read(HttpRequest request)
    {
        Stream body = request.Headers.ContentEncoding == "gzip"
            ? new System.IO.Compression.GZipStream(request.Body, System.IO.Compression.CompressionMode.Decompress) : request.Body;
        using var reader = new StreamReader(body);
        var text = new StringBuilder();
        var part = new char[8192];
        for (int length; (length = await reader.ReadAsync(part)) > 0;)
            if (text.Append(part, 0, length).Length > LongestRequest) return null;
        return request.ContentType == "application/x-www-form-urlencoded" ? Form.ToJson($"{text}") : $"{text}";
    }

    /// Of a page; empty where it's something else.
    protected static Task<IFormCollection> ReadForm(HttpRequest request) =>
        request.HasFormContentType ? request.ReadFormAsync() : Task.FromResult<IFormCollection>(FormCollection.Empty);

    protected static async Task Write(HttpContext http, object answer)
    {
        var parts = Finish(answer).Parts;
        (http.Response.ContentType, http.Response.ContentLength) = ("application/json; charset=utf-8",
            parts.Sum(static part => part.Length));
        foreach (var part in parts) await http.Response.Body.WriteAsync(part);
    }
}
