/*
 * Opens a session for a user directly in the backend and then talks to it over plain HTTP, so that
 * tests can send requests the game itself wouldn't. `Send` reports only the status, for requests
 * that may be refused, while `Ask` insists on success and `JoinRace` builds on it.
 */
using System.Net;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Zephra.Backends.Tests;

/// <summary>Sends requests to the services with a player's session key, but without the game.</summary>
sealed class Caller : IDisposable
{
    readonly HttpClient http = new();

    public Caller(Backend backend, string user)
    {
        http.BaseAddress = backend.Address;
        // Every request carries this key, because it becomes a default header of the client.
        Key = backend.InTurn(() => backend.Sessions.Open(user));
        http.DefaultRequestHeaders.Add("apiKey", Key);
    }

    public void Dispose() => http.Dispose();

    public string Key { get; }

    public async Task<HttpStatusCode> Send(HttpMethod method, string path, string body = "", params (string Name, string Value)[] headers)
    {
        using var request = new HttpRequestMessage(method, path) { Content = new StringContent(body, Encoding.UTF8, "application/json") };
        // Added without validation, so that a test can also send malformed values.
        foreach (var (name, value) in headers) request.Headers.TryAddWithoutValidation(name, value);
        using var answer = await http.SendAsync(request);
        return answer.StatusCode;
    }

    /// <summary>Sends a request and returns the answer, which has to be a success.</summary>
    public async Task<JObject> Ask(string path, object request)
    {
        using var answer = await http.PostAsync(path, new StringContent(Json.Compact.Write(request), Encoding.UTF8, "application/json"));
        string text = await answer.Content.ReadAsStringAsync();
        Assert.StartsWith("""{"result":"success",""", text);
        return Json.ReadTree(text);
    }

    /// <summary>
    /// Joins the first ranking that the service lists, in tier 1.
    /// </summary>
    public async Task<JObject> JoinRace(string name)
    {
        var rankingId = (await Ask("/race/GetRankings", new { }))["rankings"]![0]!["rankingId"];
        return await Ask("/race/Register", new { rankingId, tier = "1", name });
    }
}
