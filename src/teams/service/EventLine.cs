using System.Net.WebSockets;
using System.Runtime.CompilerServices;
using System.Text;

namespace QarthPlatform.Trovan.Database;

/// <summary>
/// An open line to a service: socket.io events with one argument each, over Engine.IO 4 in a WebSocket. Packets are texts that begin with
/// their kind: 0 opens, 1 closes, 2 asks "still there?", 3 answers, 40 joins, 41 leaves, 42 is an event.
/// </summary>
sealed class EventLine(string sessionKey) : IDisposable
{
    /// <summary>
    /// The service asks every ten seconds whether somebody is there; after this silence, the line is dead whatever it says of itself.
    /// </summary>
    static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(25);

    readonly ClientWebSocket socket = new();
    readonly SemaphoreSlim turn = new(1);

    /// <summary>At an address such as http://127.0.0.1:27340/teamchat/socket/.</summary>
    public async Task Open(Uri address, TimeSpan atMost, CancellationToken cancel)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        end.CancelAfter(atMost);
        (socket.Options.Proxy, socket.Options.KeepAliveInterval) = (null, TimeSpan.Zero);
        socket.Options.SetRequestHeader("apiKey", sessionKey);
        await socket.ConnectAsync(new UriBuilder(address)
        {
            Scheme = address.Scheme == Uri.UriSchemeHttps ? "wss" : "ws", Query = "EIO=4&transport=websocket",
        }.Uri, end.Token);
    }

    /// <summary>What the service says, with the argument as JSON, until the line ends.</summary>
    public async IAsyncEnumerable<(string Name, string Json)> Events([EnumeratorCancellation] CancellationToken cancel)
    {
        while (await Read(cancel) is { } packet)
            if (packet is ['0', ..]) await Send("40");
            else if (packet == "2") await Send("3");
            else if (packet is ['4', '2', '[', '"', .. var said] && said.IndexOf("\",", StringComparison.Ordinal) is > 0 and var end)
                yield return (said[..end], said[(end + 2)..^1]);
            else if (packet is ['1', ..] or ['4', '1', ..]) yield break;
    }

    public Task Send(string name, object argument) => Send($"42{Json.Compact.Write(new[] { name, argument })}");

    async Task Send(string packet)
    {
        await turn.WaitAsync();
        try
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(packet), WebSocketMessageType.Text, true, CancellationToken.None);
        }
        finally
        {
            turn.Release();
        }
    }

    async Task<string?> Read(CancellationToken cancel)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        silence.CancelAfter(longestSilence);
        var part = new byte[4096];
        using var whole = new MemoryStream();
        while (whole.Length < WebRequestHelper.LongestAnswer)
        {
            var received = await socket.ReceiveAsync(part.AsMemory(), silence.Token);
            if (received.MessageType != WebSocketMessageType.Text) break;
            whole.Write(part, 0, received.Count);
            if (received.EndOfMessage) return Encoding.UTF8.GetString(whole.GetBuffer(), 0, (int)whole.Length);
        }
        return null;
    }

    public void Dispose() => socket.Dispose();
}
