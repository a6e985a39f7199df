using System.Net;
using System.Net.ServerSentEvents;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>Keeps a copy of a node of the realtime database, and calls back with its JSON after each change.</summary>
sealed class NodeListener : IDisposable
{
    const double ReconnectSeconds = 1;

    /// <summary>The silence after which the connection counts as lost. The database sends a keep-alive event twice a minute.</summary>
    const double MaxSilenceSeconds = 75;

    static readonly HttpClient http = new() { Timeout = Timeout.InfiniteTimeSpan };

    readonly CancellationTokenSource end = new();
    readonly string path;
    readonly Action<string> changed;
    readonly Action? connected;
    JToken node = JValue.CreateNull();

    public NodeListener(string path, Action<string> changed, Action? connected)
    {
        (this.path, this.changed, this.connected) = (path, changed, connected);
        World.WasReset += Dispose;
        Follow().Forget();
    }

    public void Dispose()
    {
        World.WasReset -= Dispose;
        end.Cancel();
    }

    async Task Follow()
    {
        while (true)
        {
            // Without a token there's no address: the next round tries again.
            if (await NodeCall.Address(path) is { } address) await Task.Run(() => ReadEvents(address), end.Token);
            await After.RealSeconds(ReconnectSeconds, end.Token);
        }
    }

    /// <summary>
    /// Reads the database's events until the connection is lost. Runs on another thread, but the events are applied on the main thread.
    /// </summary>
    async Task ReadEvents(string address)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        try
        {
            silence.CancelAfter(TimeSpan.FromSeconds(MaxSilenceSeconds));
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            request.Headers.Accept.Add(new("text/event-stream"));
            using var answer = await http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token);
            answer.EnsureSuccessStatusCode();
            var opened = connected;
            await foreach (var item in SseParser.Create(await answer.Content.ReadAsStreamAsync(silence.Token))
                .EnumerateAsync(silence.Token))
            {
                silence.CancelAfter(TimeSpan.FromSeconds(MaxSilenceSeconds));
                if (item.EventType is "put" or "patch") Loop.Post(() => Apply(item.EventType, Json.ReadTree(item.Data)));
                if (opened != null) Loop.Post(opened);
                opened = null;
            }
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException)
        {
            // The token has expired: the next round gets a new one.
            if (e is HttpRequestException { StatusCode: HttpStatusCode.Unauthorized }) Loop.Post(FirebaseAuthHelper.SignOut);
        }
    }

    void Apply(string kind, JObject change)
    {
        if (end.IsCancellationRequested) return;
        string path = (string)change["path"]!;
        if (kind == "put") Set(path, change["data"]!);
        else foreach (var (name, value) in (JObject)change["data"]!) Set($"{path}/{name}", value!);
        changed(node.ToString(Newtonsoft.Json.Formatting.None));
    }

    /// <summary>Sets a value in the copy of the node. Nodes that lose their last child are removed, as in the database.</summary>
    void Set(string path, JToken value)
    {
        string[] keys = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (keys.Length == 0)
        {
            node = value;
            return;
        }
        if (node is not JObject at) node = at = [];
        foreach (string key in keys[..^1]) at = at[key] as JObject ?? (JObject)(at[key] = new JObject());
        if (value.Type != JTokenType.Null) at[keys[^1]] = value;
        else at.Remove(keys[^1]);
        for (JToken empty = at; empty is JObject { Count: 0, Parent: JProperty { Parent: { } above } property }; empty = above)
            property.Remove();
        if (node is JObject { Count: 0 }) node = JValue.CreateNull();
    }
}
