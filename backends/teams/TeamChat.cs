using System.Text.Json;

namespace Zephra.Backends;

/// <summary>
/// The teams' rooms. Players write, ask for hearts and give them. What happens in a team is written by the service itself, so whatever else
/// a game sends, nobody speaks for another, and nothing that has happened goes untold.
/// </summary>
sealed class TeamChat : Service
{
    const int Remembered = 1000, LongestText = 500, LongestId = 100, HeartsForRequest = 5, MostLetters = 100;

    sealed record Heart(string _id, string userId, string senderName);

    /// <summary>Hearts given to somebody who wasn't there.</summary>
    sealed record Letters(Heart[] Hearts);

    /// <summary>A game's open line, and the rooms that it has entered.</summary>
    sealed record Guest(EventSocket Line, string User)
    {
        public readonly HashSet<string> Rooms = [];

        /// <summary>How many hearts the game was handed and hasn't confirmed.</summary>
        public int Handed { get; set; }
    }

    readonly Shelf<ChatMessage> kept;
    readonly Shelf<Letters> letters;
    readonly List<Guest> guests = [];
    long last;

    public TeamChat(Backend home) : base(home, "teamchat")
    {
        (kept, letters) = (new(home.Store, "team chat", static message => message.teamId), new(home.Store, "team hearts"));
        last = kept.All.Select(static message => long.Parse(message.Key)).DefaultIfEmpty().Max();
        OnRequest("/socket/", Serve);
    }

    Teams Teams => Home.Get<Teams>();

    // ---- What happens ----

    /// <summary>Told under the name of whom it's about.</summary>
    public void Tell(string team, string user, string name, string text) => Write(NewId, team, "s", user, name, text);

    public void AskToJoin(string team, string user, string name)
    {
        EndRequest(team, user);
        Write(NewId, team, "j", user, name, $"{name} wants to join the team!");
    }

    public void EndRequest(string team, string user) => Delete(team, message => message.type == "j" && message.userId == user);

    /// <summary>Makes the members' games read their team anew, and that of the player whom it's about.</summary>
    public void Nudge(string team, string user = "") => Send(team, "chat", new ChatMessage(NewId, team, "e", user, "", "", UtcNow));

    public void Kick(string team, string user)
    {
        Home.Store.WhenSaved(() =>
        {
            foreach (var guest in guests.Where(guest => guest.Rooms.Contains(team))) guest.Line.Send("kick", new { userId = user });
        });
        Leave(team, user);
    }

    public void Leave(string team, string user)
    {
        Delete(team, message => message.type == "h" && message.userId == user);
        Home.Store.WhenSaved(() =>
        {
            foreach (var guest in guests.Where(guest => guest.User == user)) guest.Rooms.Remove(team);
        });
    }

    public void Close(string team)
    {
        foreach (var (key, _) in kept.Of(team)) kept.Remove(key);
    }

    public override void Forget(string user)
    {
        letters.Remove(user);
        HangUp(user);
    }

    /// <summary>Ends the lines of a player's games. They call again, if they may.</summary>
    public void HangUp(string user)
    {
        foreach (var guest in guests.Where(guest => guest.User == user)) guest.Line.HangUp();
    }

    // ---- Messages ----

    public static string NewId => Guid.NewGuid().ToString("N");

    public IEnumerable<ChatMessage> Log(string team) => kept.Of(team).Select(static entry => entry.Value);

    public void Write(string id, string team, string type, string user, string name, string text, DateTime? time = null)
    {
        var (log, now) = (kept.Of(team), UtcNow);
        // By a clock that was wrong, what was said before may seem to be later. Games sort by these times.
        foreach (var (key, late) in log.Reverse().TakeWhile(entry => entry.Value.createdAt > now))
            kept.Put(key, late with { createdAt = now });
        var message = new ChatMessage(id, team, type, user, name, text, time ?? now);
        kept.Put($"{++last:D12}", message);
        if (log.Length >= Remembered) kept.Remove(log[0].Key);
        Send(team, "chat", message);
    }

    void Delete(string team, Predicate<ChatMessage> isIt)
    {
        foreach (var (key, message) in kept.Of(team).Where(entry => isIt(entry.Value)))
        {
            kept.Remove(key);
            Send(team, "deleteChat", new { chatId = message._id });
        }
    }

    /// <summary>
    /// To members who are in the room, and to the player whom it's about, wherever he is: he may have missed the answer to what he has
    /// done.
    /// </summary>
    void Send(string team, string name, object what)
    {
        string? about = what is ChatMessage { type: "s" or "e" } message ? message.userId : null;
        string said = EventSocket.Event(name, what);
        Home.Store.WhenSaved(() =>
        {
            foreach (var guest in guests)
                if (guest.User == about || guest.Rooms.Contains(team) && Teams.RankIn(team, guest.User) > TeamRank.None)
                    guest.Line.Send(said);
        });
    }

    // ---- Lines ----

    /// <summary>Lasts as long as the player is there.</summary>
    async Task Serve(HttpContext http)
    {
        var caller = Caller.Of(http);
        if (!http.WebSockets.IsWebSocketRequest || caller.User is not { } user)
        {
            await Backend.RefuseKey(http);
            return;
        }
        using var share = Home.FairShare.Listen(caller);
        using var line = await EventSocket.Accept(http, Home.Store);
        using var closing = http.RequestServices.GetRequiredService<IHostApplicationLifetime>().ApplicationStopping.Register(line.HangUp);
        var guest = new Guest(line, user);
        Home.InTurn(() => guests.Add(guest));
        try
        {
            await foreach (var (name, said) in line.Events())
            {
                Home.FairShare.Take(caller);
                Home.InTurn(() => Answer(guest, name, said));
            }
        }
        finally
        {
            Home.InTurn(() => guests.Remove(guest));
        }
    }

    void Answer(Guest guest, string name, JsonElement said)
    {
        var (line, user) = (guest.Line, guest.User);
        string team = Text("teamId", LongestId);
        bool isMember = Teams.RankIn(team, user) > TeamRank.None;
        switch (name)
        {
            case "connect":
                line.Send("requestInfo", new { cid = line.Id });
                break;
            case "enterTeamChat":
                bool mayEnter = isMember || Teams.IsWaiting(team, user);
                if (mayEnter) guest.Rooms.Add(team);
                line.Send("enterTeamResult", new { result = mayEnter });
                break;
            case "leaveTeamChat":
                line.Send("leaveTeamResult", new { result = guest.Rooms.Remove(team) });
                break;
            case "chatlog" when isMember:
                line.Send("chatlog", Log(team));
                break;
            case "chat" when isMember && Text("type", 1) == "n" && Text("message", LongestText) is { Length: > 0 } text:
                Hear(guest, team, Text("_id", LongestId), text);
                break;
            case "requestHeart" when isMember:
                Delete(team, message => message.type == "h" && message.userId == user);
                Write(NewId, team, "h", user, Teams.NameOf(user), Text("message", LongestText));
                break;
            case "sendHeart" when isMember:
                GiveHeart(team, user, Text("requestUserId", LongestId));
                break;
            case "checkHeartMessage" when letters.Find(user) is { } waiting:
                guest.Handed = waiting.Hearts.Length;
                line.Send("heartMessage", waiting.Hearts);
                break;
            case "heartMessageReceive" when letters.Find(user) is { } waiting:
                if (waiting.Hearts.Length > guest.Handed) letters.Put(user, new(waiting.Hearts[guest.Handed..]));
                else letters.Remove(user);
                guest.Handed = 0;
                break;
        }

        string Text(string key, int longest) => said.ValueKind == JsonValueKind.Object && said.TryGetProperty(key, out var value)
            && value.ValueKind == JsonValueKind.String ? Service.Text(value.GetString(), longest) : "";
    }

    /// <summary>A game that doesn't know whether it was heard says the same again, under the same id.</summary>
    void Hear(Guest guest, string team, string id, string text)
    {
        if (!id.StartsWith($"{guest.User}-", StringComparison.Ordinal)) id = NewId;
        if (Log(team).FirstOrDefault(message => message._id == id) is { } known) guest.Line.Send("chat", known);
        else Write(id, team, "n", guest.User, Teams.NameOf(guest.User), text);
    }

    void GiveHeart(string team, string giver, string asker)
    {
        string giverName = Teams.NameOf(giver);
        var (key, request) = Array.Find(kept.Of(team), entry => entry.Value.type == "h" && entry.Value.userId == asker);
        if (key == null || asker == giver || request.senders.Contains(giver)) return;
        request = kept.Put(key, request with { senders = [.. request.senders, giver] });
        Send(team, "raiseHeartCount", new { teamId = team, requestUserId = asker, senderUserId = giver, type = "h" });
        if (request.senders.Length >= HeartsForRequest) Delete(team, message => message._id == request._id);
        if (guests.Find(guest => guest.User == asker && guest.Rooms.Contains(team)) is { } there)
            there.Line.Send("heartReceive", new { userName = giverName });
        else letters.Put(asker, new([.. (letters.Find(asker)?.Hearts ?? []).TakeLast(MostLetters - 1), new(NewId, giver, giverName)]));
    }
}
