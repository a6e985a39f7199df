namespace QarthPlatform.Trovan.Database;

/// <summary>
/// The player's connection to the chat service. After a call of Connect, it's opened again whenever it's lost, until Disconnect is called.
/// Events are passed on in order, on the main thread.
/// </summary>
sealed class QarthChatServerConnector(Trovan host)
{
    /// <summary>The service's letters for the types of messages, in the order of <see cref="ChatType"/>.</summary>
    const string Letters = " nshjke";

    internal sealed record ChatLogData(string? _id, string? teamId, string? type, string? userId, string? userName, string? context,
        string? extra, string[]? senders, DateTime createdAt);

    /// <summary>The JSON that some services write into a message's extra text.</summary>
    sealed record ChatExtraData(string[]? sender);

    sealed record HeartData(string? _id, string? userId, string? senderName);
    sealed record HeartReceived(string? userName);
    sealed record HeartRaised(string? requestUserId, string? senderUserId);
    sealed record ChatDeleted(string? chatId);
    sealed record Kicked(string? userId);

    static readonly TimeSpan pause = TimeSpan.FromSeconds(1);
    static readonly float timeoutSec = ConfigManager.Get("trovan", "timeOutSec", 3f);

    readonly HashSet<string> entered = [];
    CancellationTokenSource? end;

    /// <summary>The connection, or null until the service knows the player, and after the connection was lost.</summary>
    EventLine? line;

    public event Action? Connected, Disconnected;
    public event Action<ChatMessage>? ChatMessageAdded;
    public event Action<IReadOnlyList<ChatMessage>>? ChatMessageListUpdated;
    public event Action<string>? ChatMessageDeleted, KickedRequested;
    public event Action<string, string>? HeartCountRaised;

    /// <summary>Raised when the player gets hearts. The second value says whether they were sent while the player was away.</summary>
    public event Action<IReadOnlyList<Heart>, bool>? HeartsReceived;

    public bool IsConnected => line != null;

    // ---- The connection ----

    public void Connect()
    {
        if (end != null) return;
        end = new();
        var cancel = end.Token;
        Task.Run(() => StayConnected(cancel), cancel).Forget();
    }

    public void Disconnect()
    {
        end?.Cancel();
        end = null;
        OnDisconnected(line);
    }

    async Task StayConnected(CancellationToken cancel)
    {
        string trouble = "";
        while (!cancel.IsCancellationRequested)
        {
            try
            {
                if (host.SessionKey is { } key && await Server.Address(ConfigManager.Get("trovan", "chatUrl", "")) is { } address)
                    await ReadEvents(new($"{address}/socket/"), key, cancel);
                trouble = "";
            }
            catch (Exception e)
            {
                if (trouble != e.Message && !cancel.IsCancellationRequested) Debugger.Info($"The chat can't be reached: {e.Message}");
                trouble = e.Message;
            }
            await Task.Delay(pause, cancel);
        }
    }

    /// <summary>Opens a connection, and passes on its events until it's lost.</summary>
    async Task ReadEvents(Uri address, string key, CancellationToken cancel)
    {
        using var socket = new EventLine(key);
        try
        {
            await socket.Open(address, TimeSpan.FromSeconds(timeoutSec), cancel);
            await foreach (var (name, json) in socket.Events(cancel))
                if (name == "requestInfo") await Introduce(socket, cancel);
                else if (Understand(name, json) is { } tell) Loop.Post(() =>
                {
                    if (line == socket) tell();
                });
        }
        finally
        {
            Loop.Post(() => OnDisconnected(socket));
        }
    }

    async Task Introduce(EventLine socket, CancellationToken cancel)
    {
        if (!await Emit(socket, "responseInfo", new { userId = host.MyUserId })) return;
        Loop.Post(() =>
        {
            if (cancel.IsCancellationRequested) return;
            line = socket;
            Connected.Call();
        });
    }

    /// <summary>Forgets this connection, unless another one is open already.</summary>
    void OnDisconnected(EventLine? socket)
    {
        if (line == null || line != socket) return;
        line = null;
        entered.Clear();
        Disconnected.Call();
    }

    // ---- Receiving ----

    /// <summary>Returns the action that passes on an event, or null if the event has no meaning for the game.</summary>
    Action? Understand(string name, string json)
    {
        return name switch
        {
            "chat" => Parse<ChatLogData>(message => ChatMessageAdded.Call(ToMessage(message))),
            "chatlog" => Parse<ChatLogData[]>(log => ChatMessageListUpdated.Call([.. log.Select(ToMessage)])),
            "deleteChat" => Parse<ChatDeleted>(deleted => ChatMessageDeleted.Call(deleted.chatId ?? "")),
            "kick" => Parse<Kicked>(kicked => KickedRequested.Call(kicked.userId ?? "")),
            "raiseHeartCount" => Parse<HeartRaised>(raised => HeartCountRaised.Call(raised.requestUserId ?? "", raised.senderUserId ?? "")),
            "heartReceive" => Parse<HeartReceived>(heart =>
            {
                if (!string.IsNullOrEmpty(heart.userName)) HeartsReceived.Call([new("", "", heart.userName)], false);
            }),
            "heartMessage" => Parse<HeartData[]>(hearts =>
                HeartsReceived.Call([.. hearts.Select(heart => new Heart(heart._id ?? "", heart.userId ?? "", heart.senderName ?? ""))],
                    true)),
            _ => null,
        };

        Action? Parse<T>(Action<T> hear) => Json.Compact.TryRead(json, out T? said, out _) ? () => hear(said) : null;
    }

    internal static ChatMessage ToMessage(ChatLogData data) =>
        new(data._id ?? "", data.teamId ?? "", data.userId ?? "", data.userName ?? "",
            data.type is { Length: 1 } letter ? (ChatType)Math.Max(0, Letters.IndexOf(letter)) : ChatType.None,
            data.context ?? "", data.createdAt)
    {
        HeartSenderIdList = (Json.Compact.TryRead(data.extra, out ChatExtraData? extra, out _) ? extra.sender : null) ?? data.senders ?? [],
    };

    // ---- Sending ----

    /// <summary>
    /// Sends an event, after waiting for the connection if necessary. Returns false if there's no connection in time, or if sending fails.
    /// </summary>
    async Task<bool> Emit(string name, object what)
    {
        if (end == null) return false;
        for (float waited = 0; line == null; waited += Clock.FrameDelta)
        {
            if (waited > timeoutSec) return false;
            await After.Frame();
        }
        return await Emit(line, name, what);
    }

    static async Task<bool> Emit(EventLine socket, string name, object what)
    {
        try
        {
            await socket.Send(name, what);
            return true;
        }
        catch (Exception e)
        {
            if (e is not (ObjectDisposedException or OperationCanceledException)) Debugger.Info($"\"{name}\" can't be sent: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Joins a team's chat. Players who have asked to join the team also join its chat, as the team's answer arrives there.
    /// </summary>
    public async Task<bool> EnterTeamChat(string teamId)
    {
        if (!entered.Add(teamId)) return true;
        if (await Emit("enterTeamChat", new { teamId, userId = host.MyUserId, userName = host.MyUserName })) return true;
        entered.Remove(teamId);
        return false;
    }

    public Task<bool> LeaveTeamChat(string teamId) => entered.Remove(teamId)
        ? Emit("leaveTeamChat", new { teamId, userId = host.MyUserId, userName = host.MyUserName }) : Task.FromResult(true);

    public Task<bool> RequestAllChatLog(string teamId) => Emit("chatlog", new { teamId });

    /// <summary>Sends a message. If it arrives twice, the service recognises the id and ignores the second one.</summary>
    public Task<bool> SendChat(ChatMessage message) => Emit("chat", new
    {
        teamId = message.TeamId, type = $"{Letters[(int)message.Type]}", userId = message.SenderId, userName = message.Sender,
        message = message.Message, _id = message.UId,
    });

    public Task<bool> DeleteChat(string teamId, string chatId) => Emit("deleteChat", new { teamId, chatId });

    public Task<bool> Kick(string teamId, string userId) => Emit("kick", new { teamId, userId });

    public Task<bool> AnswerJoinRequest(string teamId, string requestUserId, bool result) =>
        Emit("joinPrivateTeamResult", new { teamId, result, requestUserId });

    public Task<bool> RequestHeart(string teamId, string message) => Emit("requestHeart", new
    {
        teamId, type = $"{Letters[(int)ChatType.HeartRequest]}", requestUserId = host.MyUserId, requestUserName = host.MyUserName, message,
    });

    public Task<bool> SendHeart(string teamId, string requestUserId) => Emit("sendHeart", new
    {
        teamId, requestUserId, senderUserId = host.MyUserId, senderUserName = host.MyUserName, chatId = (string?)null,
    });

    public Task<bool> CheckHeartMessage() => Emit("checkHeartMessage", new { userId = host.MyUserId });
    public Task<bool> ConfirmHeartMessage() => Emit("heartMessageReceive", new { userId = host.MyUserId });
}
