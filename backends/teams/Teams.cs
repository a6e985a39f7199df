using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// Teams, their members, and what each member may do. A session tells who the player is, whatever the game claims. All that happens in a
/// team is written into its chat by the service itself. Games compare the exact texts of refusals, which differ from path to path.
/// </summary>
sealed class Teams : Service
{
    public const int Capacity = 30;

    static readonly TimeSpan visitInterval = TimeSpan.FromSeconds(5);

    /// <summary>The limit of a team's required level, and of a player's rounds in the golden cup. Nobody gets this far.</summary>
    public const int MaxProgress = 100_000;

    const int MaxNameLength = 40, MaxDescriptionLength = 200, MaxJoinRequests = 20;

    /// <summary>
    /// The most teams in an answer. The game leaves out teams that have thrown the player out, and shows at most 100 of the rest.
    /// </summary>
    const int MaxFound = 200;

    /// <summary>
    /// The most values that games may store with a team or a member. The number is small since leaderboards send them in each row.
    /// </summary>
    const int MaxMetaData = 4;

    /// <summary>The greatest length of such a value, and of its name, in characters.</summary>
    const int MaxMetaDataLength = 16;

    /// <summary>The parameters of all requests: each uses some of them.</summary>
    sealed class Request
    {
        public string? teamId { get; init; }
        public string? targetUserId { get; init; }
        public string? userName { get; init; }
        public string? name { get; init; }
        public string? description { get; init; }
        public string? country { get; init; }
        public string? search { get; init; }
        public string? type { get; init; }
        public string? rank { get; init; }
        public string? deleteType { get; init; }
        public int requiredLevel { get; init; }
        public int score1 { get; init; }
        public int score2 { get; init; }
        public Dictionary<string, string>? metaData { get; init; }
    }

    readonly Shelf<TeamRecord> teams;
    readonly Shelf<MemberRecord> members;
    readonly TeamChat chat;
    readonly TeamBots teamBots;

    public Teams(Backend backend, TeamChat chat) : base(backend, "teams")
    {
        this.chat = chat;
        teamBots = new(backend, this, chat);
        teams = new(backend.Store, "team");
        members = new(backend.Store, "team member", member => member.teamId);
        OnTeams("/teams/list", List);
        OnTeams("/teams/read", Read);
        OnTeams("/teams/create", Create);
        OnTeams("/teams/update", Update);
        OnTeams("/teams/members/read", (user, _) => members.Find(user) is { } me && (me.teamId != "" || me.waitingTeams.Length > 0)
            ? new { result = "success", member = me } : throw new Refusal("user not found."));
        OnTeams("/teams/members/create", Join);
        OnTeams("/teams/members/updateScore", UpdateScore);
        OnTeams("/teams/members/updateMetaData", (user, request) =>
        {
            var me = members.Find(user) ?? throw new Refusal("user not found");
            if (!IsValid(request.metaData)) throw new Refusal("invalid input");
            members.Put(user, me with { metaData = request.metaData! });
            return Done;
        });
        OnTeams("/teams/members/updateRank", UpdateRank);
        OnTeams("/teams/members/delete", Delete);
        OnTeams("/teams/members/refuseJoin", Refuse);
        backend.Every(visitInterval, Visit);
    }

    /// <summary>Lets the bots act in the teams of players.</summary>
    public void Visit() => teamBots.Visit();

    void OnTeams(string path, Func<string, Request, object> answer) => OnUser<Request>(path, (user, request) =>
    {
        SeedTeams();
        return answer(user, request);
    });

    /// <summary>Creates the bots' teams before the first player sees any.</summary>
    void SeedTeams()
    {
        if (teams.All.Count > 0) return;
        var bots = Backend.Bots.All.ToDictionary(bot => bot.Name);
        var ids = Backend.Bots.Teams.Index().ToDictionary(team => team.Item.Name, team => $"t{team.Index + 1:D3}");
        Backend.Store.Together(() =>
        {
            foreach (var team in Backend.Bots.Teams)
                teams.Put(ids[team.Name], new(ids[team.Name], team.Name, team.Country, team.Description, team.Type, team.Required,
                    new Dictionary<string, string> { ["badgeIndex"] = $"{team.Badge}" }));
            foreach (var (team, player, rank) in Backend.Bots.Members)
            {
                var bot = bots[player];
                var member = new MemberRecord(bot.Id, bot.Name, bot.Level, 0);
                members.Put(bot.Id, rank == "Awaiting"
                    ? member with { rank = rank, waitingTeams = [ids[team]] } : member with { rank = rank, teamId = ids[team] });
                if (rank == "Awaiting") chat.AskToJoin(ids[team], bot.Id, bot.Name);
            }
            foreach (string id in ids.Values) WriteHistory(id);
        });
    }

    // ---- For other services ----

    public TeamRecord? Find(string team) => teams.Find(team);

    /// <summary>Adds what the bots would have written in a team's chat lately. Called before a player reads it.</summary>
    public void WriteHistory(string team) => teamBots.WriteHistory(teams.Find(team)!);

    /// <summary>Whether a player is neither in a team nor waiting for one.</summary>
    public bool IsFree(string user) => members.Find(user) is not { } member || member.teamId == "" && member.waitingTeams.Length == 0;

    /// <summary>Returns the teams that have players among their members, or among those who want to join.</summary>
    public string[] MetByPlayers() =>
    [
        .. members.All.Where(member => Backend.Bots.Find(member.Key) == null)
            .SelectMany(member => member.Value.teamId != "" ? [member.Value.teamId] : member.Value.waitingTeams).Distinct(),
    ];

    public TeamRank RankIn(string team, string user) =>
        members.Find(user) is { } member && member.teamId == team ? member.Authority : TeamRank.None;

    /// <summary>Returns a player's name as the team service has stored it, whatever the game says now.</summary>
    public string NameOf(string user) => members.Find(user)?.name ?? "";

    public bool IsWaiting(string team, string user) => members.Find(user)?.waitingTeams.Contains(team) == true;

    public TeamRecord? TeamOf(string user)
    {
        SeedTeams();
        return members.Find(user) is { teamId: not "" } member ? teams.Find(member.teamId) : null;
    }

    /// <summary>Returns the facts about a player's team that leaderboards and races show, or null if the player is in no team.</summary>
    public object? InfoOf(string user) => TeamOf(user) is { } team ? new { teamId = team._id, teamName = team.name, team.metaData } : null;

    /// <summary>Returns each team with the sum of its members' levels, which count from 1 here.</summary>
    public IEnumerable<(TeamRecord Team, int Score, int Count)> Scores()
    {
        SeedTeams();
        var all = Everybody();
        return teams.All.Select(team => (team.Value, all[team.Key].Sum(member => member.score1 + 1), all[team.Key].Count()));
    }

    public IEnumerable<MemberRecord> MembersOf(string team) => members.Of(team).Select(member => member.Value);

    public override void Forget(string user)
    {
        if (members.Find(user) is not { } member) return;
        Leave(member);
        foreach (string team in member.waitingTeams) chat.EndRequest(team, user);
        members.Remove(user);
    }

    // ---- Finding teams ----

    ILookup<string, MemberRecord> Everybody() => members.All.Select(member => AsToday(member.Value)).ToLookup(member => member.teamId);

    /// <summary>
    /// Returns a member with their current progress. A bot's progress is computed, a player's comes from the game. A bot that has cleared
    /// all levels stays at the last one.
    /// </summary>
    MemberRecord AsToday(MemberRecord member)
    {
        if (Backend.Bots.Find(member.userID) is not { } bot) return member;
        var (level, rounds) = Backend.Get<Leaderboards>().ProgressOf(bot);
        return member with { score1 = Math.Min(level, Backend.Bots.LastLevel - 1), score2 = rounds };
    }

    static object Describe(TeamRecord team, IEnumerable<MemberRecord> members) => new
    {
        team._id, team.name, team.country, team.requiredLevel, team.type, team.blacklist, team.metaData, team.description,
        members = members.Select(member => member.userID),
    };

    /// <summary>
    /// Lists teams. Teams with room come first, and among these the teams of the player's country. The search finds a part of a name, or an
    /// id.
    /// </summary>
    object List(string user, Request request)
    {
        var all = members.All.Select(member => member.Value).ToLookup(member => member.teamId);
        string wanted = request.search?.Trim() ?? "";
        return new
        {
            result = "success", capacity = Capacity,
            teams = teams.All.Select(team => team.Value)
                .Where(team => wanted == "" || team._id == wanted || SearchText.Contains(team.name, wanted))
                .OrderBy(team => all[team._id].Count() >= Capacity).ThenBy(team => team.country != request.country).Take(MaxFound)
                .Select(team => Describe(team, all[team._id])),
        };
    }

    object Read(string user, Request request)
    {
        var team = teams.Find(request.teamId ?? "") ?? throw new Refusal("Team Not Found");
        MemberRecord[] inside = [.. MembersOf(team._id).Select(AsToday)];
        return new { result = "success", capacity = Capacity, team = Describe(team, inside), members = inside };
    }

    // ---- A team ----

    object Create(string user, Request request)
    {
        if (Text(request.name, MaxNameLength) is not { Length: > 2 } name || !IsValid(request)) throw new Refusal("Invalid input");
        if (members.Find(user) is { teamId: not "" }) throw new Refusal("Error Some teams have already joined");
        string id = $"{Guid.NewGuid():N}"[..10];
        Backend.Store.Together(() =>
        {
            teams.Put(id, new(id, name, Text(request.country, MaxNameLength), Text(request.description, MaxDescriptionLength),
                request.type!, request.requiredLevel, request.metaData!));
            Enter(id, "Leader", Me(user, request.userName, request));
        });
        return new { result = "success", teamId = id };
    }

    object Update(string user, Request request)
    {
        var me = members.Find(user) ?? throw new Refusal("user not found");
        if (request.teamId != me.teamId || teams.Find(me.teamId) is not { } team) throw new Refusal("team id not matched");
        if (me.Authority < TeamRank.CoLeader) throw new Refusal("not authorized");
        if (!IsValid(request)) throw new Refusal("invalid input");
        teams.Put(team._id, team with
        {
            description = Text(request.description, MaxDescriptionLength), type = request.type!, requiredLevel = request.requiredLevel,
            metaData = request.metaData!,
        });
        chat.Nudge(team._id);
        return Done;
    }

    static bool IsValid(Request request) =>
        request is { type: "Open" or "Private", requiredLevel: >= 0 and <= MaxProgress } && IsValid(request.metaData);

    static bool IsValid(Dictionary<string, string>? metaData) => metaData is { Count: > 0 and <= MaxMetaData }
        && metaData.All(pair => pair.Key.Length <= MaxMetaDataLength && pair.Value is { Length: <= MaxMetaDataLength });

    // ---- Joining ----

    MemberRecord Me(string user, string? name, Request request) => (members.Find(user) ?? new(user, "", 0, 0)) with
    {
        name = Text(name, MaxNameLength), score1 = Backend.Bots.LevelOf(request.score1),
        score2 = Math.Clamp(request.score2, 0, MaxProgress),
    };

    /// <summary>Makes a player a member, and deletes their requests to join other teams.</summary>
    void Enter(string team, string rank, MemberRecord member)
    {
        WriteHistory(team);
        members.Put(member.userID, member with { teamId = team, rank = rank, waitingTeams = [] });
        foreach (string other in member.waitingTeams) chat.EndRequest(other, member.userID);
        chat.Tell(team, member.userID, member.name, $"{member.name} joined the team!");
    }

    object Join(string user, Request request)
    {
        Join(request.teamId ?? "", Me(user, request.name, request));
        return Done;
    }

    public void Join(string id, MemberRecord me)
    {
        var team = teams.Find(id) ?? throw new Refusal("team not found");
        if (me.teamId != "" || me.waitingTeams.Contains(id)) throw new Refusal("already a registered member.");
        if (team.blacklist.Contains(me.userID)) throw new Refusal("user is included in the blacklist.");
        if (me.score1 + 1 < team.requiredLevel) throw new Refusal("user level smaller than the required level");
        if (MembersOf(id).Count() >= Capacity) throw new Refusal("There is a limit on the number of team members.");
        Backend.Store.Together(() =>
        {
            if (team.type == "Open")
            {
                Enter(id, "Member", me);
                return;
            }
            // A player can wait for a limited number of teams: with one more, the oldest request is dropped.
            string[] waiting = [.. me.waitingTeams.TakeLast(MaxJoinRequests - 1), id];
            foreach (string other in me.waitingTeams.Except(waiting)) chat.EndRequest(other, me.userID);
            members.Put(me.userID, me with { rank = "Awaiting", waitingTeams = waiting });
            chat.AskToJoin(id, me.userID, me.name);
        });
    }

    object Refuse(string user, Request request)
    {
        if (RankIn(request.teamId ?? "", user) < TeamRank.CoLeader) throw new Refusal("not authorized");
        Refuse(request.teamId!, request.targetUserId ?? "");
        return Done;
    }

    /// <summary>Refuses a request to join, and tells the player.</summary>
    public void Refuse(string team, string user)
    {
        if (members.Find(user) is not { } asker || !asker.waitingTeams.Contains(team)) throw new Refusal("not awaiting user");
        StopWaiting(team, asker);
        chat.EndRequest(team, user);
        chat.Nudge(team, user);
    }

    void StopWaiting(string team, MemberRecord asker)
    {
        string[] others = [.. asker.waitingTeams.Where(other => other != team)];
        members.Put(asker.userID, asker with { waitingTeams = others, rank = others.Length > 0 ? "Awaiting" : "" });
    }

    // ---- Members ----

    object UpdateScore(string user, Request request)
    {
        var me = members.Find(user) ?? throw new Refusal("user not found");
        if (me.teamId != request.teamId) throw new Refusal("team not found");
        var changed = members.Put(user, Me(user, request.userName is { Length: > 0 } name ? name : me.name, request));
        if (changed != me && me.teamId != "") chat.Nudge(me.teamId);
        return Done;
    }

    /// <summary>
    /// Accepts a request to join, or changes a member's rank. Leaders and co-leaders may accept requests. Only the leader may change ranks.
    /// </summary>
    object UpdateRank(string user, Request request)
    {
        if (request.rank is not ("Member" or "Co-Leader"))
            throw new Refusal("invalid input : Only Member or Co-Leader can be entered in the rank field");
        string id = request.teamId ?? "";
        if (teams.Find(id) == null) throw new Refusal("team not found");
        var target = members.Find(request.targetUserId ?? "") ?? throw new Refusal("user not found");
        var mine = RankIn(id, user);
        if (mine < TeamRank.CoLeader) throw new Refusal("not authorized");
        if (target.teamId == id)
        {
            if (target.rank == request.rank) return Done;
            if (mine != TeamRank.Leader || target.userID == user) throw new Refusal("not authorized");
            members.Put(target.userID, target with { rank = request.rank });
            if (request.rank == "Co-Leader") chat.Tell(id, target.userID, target.name, $"{target.name} was promoted to co-leader!");
            else chat.Nudge(id);
            return Done;
        }
        Accept(id, target.userID, members.Find(user)!);
        return Done;
    }

    public void Accept(string team, string user, MemberRecord leader)
    {
        var asker = members.Find(user)!;
        if (asker.teamId != "") throw new Refusal("already a registered member.");
        if (!asker.waitingTeams.Contains(team)) throw new Refusal("not a member of the team.");
        if (MembersOf(team).Count() >= Capacity) throw new Refusal("There is a limit on the number of team members.");
        Backend.Store.Together(() =>
        {
            WriteHistory(team);
            chat.Tell(team, user, asker.name, $"{asker.name} was accepted to the team by {leader.name}!");
            Enter(team, "Member", asker);
        });
    }

    object Delete(string user, Request request)
    {
        if (members.Find(request.targetUserId ?? "") is not { } target || target.teamId == "" || target.teamId != request.teamId)
            throw new Refusal("user not found.");
        if (request.deleteType == "Leave" && target.userID == user) Leave(target);
        else if (request.deleteType == "Kick" && RankIn(target.teamId, user) is >= TeamRank.CoLeader and var mine
            && mine > target.Authority)
        {
            var team = teams.Find(target.teamId)!;
            Backend.Store.Together(() =>
            {
                teams.Put(team._id, team with { blacklist = [.. team.blacklist, target.userID] });
                members.Put(target.userID, target with { teamId = "", rank = "" });
                var kicker = members.Find(user)!;
                chat.Kick(team._id, target.userID);
                chat.Tell(team._id, user, kicker.name, $"{target.name} has been kicked out by {kicker.name}!");
            });
        }
        else throw new Refusal("not authorized");
        return Done;
    }

    /// <summary>
    /// Takes a member out of the team. If the leader leaves, the member of the highest rank takes over. A team without members is deleted.
    /// </summary>
    void Leave(MemberRecord member)
    {
        if (member.teamId == "") return;
        Backend.Store.Together(() =>
        {
            members.Put(member.userID, member with { teamId = "", rank = "" });
            chat.Leave(member.teamId, member.userID);
            chat.Tell(member.teamId, member.userID, member.name, $"{member.name} has left the team!");
            var heir = MembersOf(member.teamId).OrderByDescending(other => other.Authority).ThenByDescending(other => other.score1)
                .FirstOrDefault();
            if (heir == null) Close(member.teamId);
            else if (member.Authority == TeamRank.Leader)
            {
                members.Put(heir.userID, heir with { rank = "Leader" });
                chat.Tell(member.teamId, heir.userID, heir.name, $"{heir.name} is the new team leader!");
            }
        });
    }

    void Close(string id)
    {
        teams.Remove(id);
        chat.Close(id);
        foreach (var (_, asker) in members.All.Where(member => member.Value.waitingTeams.Contains(id)).ToArray()) StopWaiting(id, asker);
    }
}
