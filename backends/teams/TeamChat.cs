using System.Text.Json;
using static Zephra.Backends.ChatMessage;

namespace Zephra.Backends;

/// <summary>
/// The teams' chat rooms, in which players write, ask for hearts and give them. Notices of what happens in a team come from the service: a
/// game could write them in another player's name, or leave them out.
/// </summary>
sealed class TeamChat : Service
{
    const int MaxMessages = 1000, MaxTextLength = 500, MaxIdLength = 100, HeartsForRequest = 5, MaxWaitingHearts = 100;

    sealed record Heart(string _id, string userId, string senderName);

    /// <summary>Hearts that were given to a player who wasn't connected to the team's chat. The player's game fetches them later.</summary>
    sealed record WaitingHearts(Heart[] Hearts);

    /// <summary>A connected game, and the teams whose rooms it has entered.</summary>
    sealed record Client(EventSocket Socket, string User)
    {
        public readonly HashSet<string> Rooms = [];

        /// <summary>The number of hearts that the game was sent and hasn't confirmed yet.</summary>
        public int Unconfirmed { get; set; }
    }

    readonly Shelf<ChatMessage> messages;
    readonly Shelf<WaitingHearts> waitingHearts;
    readonly List<Client> clients = [];
    long lastKey;

    public TeamChat(Backend backend) : base(backend, "teamchat")
    {
        messages = new(backend.Store, "team chat", message => message.teamId);
        waitingHearts = new(backend.Store, "team hearts");
        lastKey = messages.All.Select(message => long.Parse(message.Key)).DefaultIfEmpty().Max();
        OnRequest("/socket/", Serve);
    }

    Teams Teams => Backend.Get<Teams>();

    // ---- Notices ----

    /// <summary>
    /// Writes a notice of what has happened in a team. The parameters user and name are those of the player whom it's about.
    /// </summary>
    public void Tell(string team, string user, string name, string text) => Write(NewId, team, Notice, user, name, text);

    public void AskToJoin(string team, string user, string name)
    {
        EndRequest(team, user);
        Write(NewId, team, JoinRequest, user, name, $"{name} wants to join the team!");
    }

    public void EndRequest(string team, string user) => Delete(team, message => message.type == JoinRequest && message.userId == user);

    /// <summary>Makes the games of all members load their team again, and also the game of the player whom the change is about.</summary>
    public void Nudge(string team, string user = "") => Send(team, "chat", new ChatMessage(NewId, team, TeamChanged, user, "", "", UtcNow));

    public void Kick(string team, string user)
    {
        Backend.Store.WhenCommitted(() =>
        {
            foreach (var client in clients.Where(client => client.Rooms.Contains(team))) client.Socket.Send("kick", new { userId = user });
        });
        Leave(team, user);
    }

    public void Leave(string team, string user)
    {
        Delete(team, message => message.type == HeartRequest && message.userId == user);
        Backend.Store.WhenCommitted(() =>
        {
            foreach (var client in clients.Where(client => client.User == user)) client.Rooms.Remove(team);
        });
    }

    public void Close(string team)
    {
        foreach (var (key, _) in messages.Of(team)) messages.Remove(key);
    }

    public override void Forget(string user)
    {
        waitingHearts.Remove(user);
        HangUp(user);
    }

    /// <summary>Closes the connections of a player's games. Each connects again if it's still allowed to.</summary>
    public void HangUp(string user)
    {
        foreach (var client in clients.Where(client => client.User == user)) client.Socket.HangUp();
    }

    // ---- Messages ----

    public static string NewId => $"{Guid.NewGuid():N}";

    public IEnumerable<ChatMessage> Log(string team) => messages.Of(team).Select(entry => entry.Value);

    public void Write(string id, string team, string type, string user, string name, string text, DateTime? time = null)
    {
        var (log, now) = (messages.Of(team), UtcNow);
        // If the clock was ahead before, older messages have later times than the new one. They get the current time, since games sort
        // messages by time.
        foreach (var (key, late) in log.Reverse().TakeWhile(entry => entry.Value.createdAt > now))
            messages.Put(key, late with { createdAt = now });
        var message = new ChatMessage(id, team, type, user, name, text, time ?? now);
        messages.Put($"{++lastKey:D12}", message);
        if (log.Length >= MaxMessages) messages.Remove(log[0].Key);
        Send(team, "chat", message);
    }

    void Delete(string team, Predicate<ChatMessage> isIt)
    {
        foreach (var (key, message) in messages.Of(team).Where(entry => isIt(entry.Value)))
        {
            messages.Remove(key);
            Send(team, "deleteChat", new { chatId = message._id });
        }
    }

    /// <summary>
    /// Sends an event to the members who are connected to the team's chat. A notice also goes to the player whom it's about, who may be in
    /// no team yet: it can be the answer to a request to join.
    /// </summary>
    void Send(string team, string name, object what)
    {
        string? about = what is ChatMessage { type: Notice or TeamChanged } message ? message.userId : null;
        string said = EventSocket.Event(name, what);
        Backend.Store.WhenCommitted(() =>
        {
            foreach (var client in clients)
                if (client.User == about || client.Rooms.Contains(team) && Teams.RankIn(team, client.User) > TeamRank.None)
                    client.Socket.Send(said);
        });
    }

    // ---- Connections ----

    /// <summary>Serves a game until its connection ends.</summary>
    async Task Serve(HttpContext http)
    {
        var caller = Caller.Of(http);
        if (!http.WebSockets.IsWebSocketRequest || caller.User is not { } user)
        {
            await Backend.RefuseKey(http);
            return;
        }
        using var share = Backend.RateLimits.Listen(caller);
        using var socket = await EventSocket.Accept(http, Backend.Store);
        using var closing = http.RequestServices.GetRequiredService<IHostApplicationLifetime>().ApplicationStopping.Register(socket.HangUp);
        var client = new Client(socket, user);
        Backend.InTurn(() => clients.Add(client));
        try
        {
            await foreach (var (name, said) in socket.Events())
            {
                Backend.RateLimits.Take(caller);
                Backend.InTurn(() => Answer(client, name, said));
            }
        }
        finally
        {
            Backend.InTurn(() => clients.Remove(client));
        }
    }

    void Answer(Client client, string name, JsonElement said)
    {
        var (socket, user) = (client.Socket, client.User);
        string team = Text("teamId", MaxIdLength);
        bool isMember = Teams.RankIn(team, user) > TeamRank.None;
        switch (name)
        {
            case "connect":
                socket.Send("requestInfo", new { cid = socket.Id });
                break;
            case "enterTeamChat":
                bool mayEnter = isMember || Teams.IsWaiting(team, user);
                if (mayEnter) client.Rooms.Add(team);
                socket.Send("enterTeamResult", new { result = mayEnter });
                break;
            case "leaveTeamChat":
                socket.Send("leaveTeamResult", new { result = client.Rooms.Remove(team) });
                break;
            case "chatlog" when isMember:
                Teams.WriteHistory(team);
                socket.Send("chatlog", Log(team));
                break;
            case "chat" when isMember && Text("type", 1) == Normal && Text("message", MaxTextLength) is { Length: > 0 } text:
                Hear(client, team, Text("_id", MaxIdLength), text);
                break;
            case "requestHeart" when isMember:
                Delete(team, message => message.type == HeartRequest && message.userId == user);
                Write(NewId, team, HeartRequest, user, Teams.NameOf(user), Text("message", MaxTextLength));
                break;
            case "sendHeart" when isMember:
                GiveHeart(team, user, Text("requestUserId", MaxIdLength));
                break;
            case "checkHeartMessage" when waitingHearts.Find(user) is { } waiting:
                client.Unconfirmed = waiting.Hearts.Length;
                socket.Send("heartMessage", waiting.Hearts);
                break;
            case "heartMessageReceive" when waitingHearts.Find(user) is { } waiting:
                if (waiting.Hearts.Length > client.Unconfirmed) waitingHearts.Put(user, new(waiting.Hearts[client.Unconfirmed..]));
                else waitingHearts.Remove(user);
                client.Unconfirmed = 0;
                break;
        }

        string Text(string key, int longest) => said.ValueKind == JsonValueKind.Object && said.TryGetProperty(key, out var value)
            && value.ValueKind == JsonValueKind.String ? Service.Text(value.GetString(), longest) : "";
    }

    /// <summary>Writes a player's message, and only once: a game that got no answer sends the message again, with the same id.</summary>
    void Hear(Client client, string team, string id, string text)
    {
        if (!id.StartsWith($"{client.User}-")) id = NewId;
        if (Log(team).FirstOrDefault(message => message._id == id) is { } known) client.Socket.Send("chat", known);
        else Write(id, team, Normal, client.User, Teams.NameOf(client.User), text);
    }

    void GiveHeart(string team, string giver, string asker)
    {
        string giverName = Teams.NameOf(giver);
        var (key, request) = Array.Find(messages.Of(team), entry => entry.Value.type == HeartRequest && entry.Value.userId == asker);
        if (key == null || asker == giver || request.senders.Contains(giver)) return;
        request = messages.Put(key, request with { senders = [.. request.senders, giver] });
        Send(team, "raiseHeartCount", new { teamId = team, requestUserId = asker, senderUserId = giver, type = HeartRequest });
        if (request.senders.Length >= HeartsForRequest) Delete(team, message => message._id == request._id);
        if (clients.Find(client => client.User == asker && client.Rooms.Contains(team)) is { } there)
            there.Socket.Send("heartReceive", new { userName = giverName });
        else
        {
            var waiting = (waitingHearts.Find(asker)?.Hearts ?? []).TakeLast(MaxWaitingHearts - 1);
            waitingHearts.Put(asker, new([.. waiting, new(NewId, giver, giverName)]));
        }
    }
}
