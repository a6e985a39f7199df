using System.Net.WebSockets;
using System.Runtime.CompilerServices;
using System.Text;

namespace QarthPlatform.Trovan.Database;

/// <summary>
/// A socket.io connection to a service, for events with one argument each, over Engine.IO 4 in a WebSocket. Packets are texts that begin
/// with their type: 0 open, 1 close, 2 ping, 3 pong, 40 connect, 41 disconnect, 42 event.
/// </summary>
sealed class EventLine(string sessionKey) : IDisposable
{
    /// <summary>
    /// The silence after which the connection counts as lost, whatever the WebSocket says. The service sends a ping every ten seconds.
    /// </summary>
    static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(25);

    readonly ClientWebSocket socket = new();
    readonly SemaphoreSlim turn = new(1);

    /// <summary>Opens a connection to an address such as http://127.0.0.1:27340/teamchat/socket/.</summary>
    public async Task Open(Uri address, TimeSpan atMost, CancellationToken cancel)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        end.CancelAfter(atMost);
        socket.Options.Proxy = null;
        socket.Options.KeepAliveInterval = TimeSpan.Zero;
        socket.Options.SetRequestHeader("apiKey", sessionKey);
        await socket.ConnectAsync(new UriBuilder(address)
        {
            Scheme = address.Scheme == Uri.UriSchemeHttps ? "wss" : "ws", Query = "EIO=4&transport=websocket",
        }.Uri, end.Token);
    }

    /// <summary>Returns the events of the service, with their arguments as JSON, until the connection ends.</summary>
    public async IAsyncEnumerable<(string Name, string Json)> Events([EnumeratorCancellation] CancellationToken cancel)
    {
        while (await Read(cancel) is { } packet)
            if (packet is ['0', ..]) await Send("40");
            else if (packet == "2") await Send("3");
            else if (packet is ['4', '2', '[', '"', .. var said] && said.IndexOf("\",") is > 0 and var end)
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
        while (whole.Length < WebRequestHelper.MaxAnswerBytes)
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
