namespace Zephra.Backends;

/// <summary>
/// The race of five rockets: the first player who clears fifteen levels lands first. Players who join soon after each other race in one
/// group, and bots have the other seats. A race ends when three have landed, or after a day. A player can race again and again in a season.
/// </summary>
sealed class Race : Service
{
    const int Goal = 15, Seats = 5, Prizes = 3;

    /// <summary>The minutes that a bot plays to clear a level.</summary>
    const double MinutesALevel = 3;

    /// <summary>The lowest level of bots who race.</summary>
    const int OpenLevel = 35;

    /// <summary>A group can't be joined any more once somebody in it has cleared more levels than this.</summary>
    const int HeadStart = 2;

    /// <summary>A group can't be joined any more once it's older than this: too little of its day would be left.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromHours(1);

    const int MaxNameLength = 64;

    static readonly DateTime firstStart = new(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc);
    static readonly TimeSpan seasonLength = TimeSpan.FromDays(7), raceLength = TimeSpan.FromDays(1);

    /// <summary>The numbers of levels that a player must have cleared for the second, third and fourth tier.</summary>
    static readonly int[] tiers = [50, 150, 400];

    /// <summary>The numbers of levels that a player must clear in the race for a reward, by tier.</summary>
    static readonly Dictionary<string, int> leastScores = new() { ["1"] = 10, ["2"] = 12, ["3"] = 15, ["4"] = 15 };

    static readonly Dictionary<string, Dictionary<string, int>> prizes = new()
    {
        ["1"] = new() { ["doubleball"] = 2, ["laser"] = 2, ["hammer"] = 2, ["coin"] = 500, ["thunder"] = 2 },
        ["2"] = new() { ["coin"] = 300, ["hammer"] = 1, ["thunder"] = 1 },
        ["3"] = new() { ["doubleball"] = 1, ["thunder"] = 1 },
    };

    sealed record Request(string? deviceId, string? rankingId, string? groupId, string? tier, string? name, int score)
    {
        public Request() : this("", "", "", "", "", 0) { }
    }

    // ---- What is stored ----

    public sealed record Group(int season, DateTime since, List<Racer> racers);

    /// <summary>
    /// A racer in a group. A bot's landing is computed at the start, a player's score comes from the game. `endedOn` is the computer on
    /// which the player has seen the race's end: from then on they can join another race.
    /// </summary>
    public sealed record Racer(string userId, string name, int lane, int tier, int score = 0, DateTime? landed = null,
        string? endedOn = null);

    sealed record Place(Racer Racer, int Score);

    readonly Shelf<Group> groups;

    public Race(Backend backend) : base(backend, "race")
    {
        groups = new(backend.Store, "race group");
        OnUser("/UpdateDeviceId", _ => Done);
        OnUser("/GetRankings", user => new { result = "success", reason = "", rankings = new[] { Document(user) } });
        OnUser("/GetRankingDocuments", user => new
        {
            result = "success", reason = "", rankings = new[] { Document(user) },
            groups = Find(user) is { } id ? new[] { Document(id, groups.Find(id)!, user) } : [], serverTime = UtcNow,
        });
        OnUser<Request>("/Register", Register);
        OnUser<Request>("/GetMyGroup", (user, _) => Answer("ranking", user, FindOrRefuse(user)));
        OnUser<Request>("/Submit", Submit);
        OnUser<Request>("/ReceiveReward", (user, _) => ReceiveReward(user));
        OnUser<Request>("/Confirm", Confirm);
    }

    // ---- Seasons ----

    int Season => (int)Math.Floor((UtcNow - firstStart) / seasonLength);

    static DateTime StartOf(int season) => firstStart + season * seasonLength;

    static string IdOf(int season) => $"zephra-race1-{season}";

    /// <summary>
    /// Returns the time until which players can join a race of a season. A race that begins later would outlast the season.
    /// </summary>
    static DateTime LastTimeToJoin(int season) => StartOf(season + 1) - raceLength;

    /// <summary>
    /// Returns the season that a player's game is to show. A player who is racing gets the season in which the race began, with the end of
    /// the race as the season's end.
    /// </summary>
    object Document(string user)
    {
        var race = Find(user) is { } id ? groups.Find(id) : null;
        int season = race?.season ?? Season;
        return new
        {
            rankingId = IdOf(season), seasonNumber = season, rankingType = "race", rewardInfo = prizes, tierClassificationInfo = tiers,
            startTime = StartOf(season), endTime = race != null ? race.since + raceLength : StartOf(season + 1),
            lastTimeToJoin = LastTimeToJoin(season), metaData = new { goal = Goal, minimumLevelToClaimReward = leastScores },
            isAlive = season == Season, isJoinable = season == Season && UtcNow < LastTimeToJoin(season),
        };
    }

    // ---- Groups ----

    /// <summary>
    /// Whether a group counts. A group that begins more than a day from now doesn't: it was made while the computer's clock was ahead.
    /// </summary>
    bool HasBegun(Group group) => group.since - UtcNow < raceLength;

    IEnumerable<KeyValuePair<string, Group>> Groups => groups.All.Where(group => HasBegun(group.Value));

    static Racer? Row(Group group, string user) => group.racers.Find(racer => racer.userId == user);

    /// <summary>Returns the name that a game has sent, without the character "|": games would cut a racer's name there.</summary>
    static string NameOf(Request request) => Text(request.name?.Replace('|', ' '), MaxNameLength);

    /// <summary>Returns the id of the player's group, or null if the player isn't in a race, or has seen its end.</summary>
    string? Find(string user) =>
        Groups.Where(group => Row(group.Value, user) is { endedOn: null }).Select(group => group.Key).FirstOrDefault();

    string FindOrRefuse(string user) => Find(user) ?? throw new Refusal("ranking not found");

    static DateTime EndOf(Group group)
    {
        var end = group.since + raceLength;
        DateTime[] landings = [.. group.racers.Select(racer => racer.landed).OfType<DateTime>().Order()];
        return landings.Length >= Prizes && landings[Prizes - 1] < end ? landings[Prizes - 1] : end;
    }

    bool IsOver(Group group) => UtcNow >= EndOf(group);

    /// <summary>Returns the racers by their places: first those who have landed, in that order, then the others by their scores.</summary>
    Place[] Standing(Group group)
    {
        var end = EndOf(group);
        var now = UtcNow < end ? UtcNow : end;
        return
        [
            .. group.racers.Select(racer => new Place(racer, ScoreOf(racer))).OrderBy(place => place.Score < Goal)
                .ThenBy(place => place.Score < Goal ? null : place.Racer.landed).ThenByDescending(place => place.Score)
                .ThenBy(place => place.Racer.lane),
        ];

        int ScoreOf(Racer racer) =>
            racer.landed <= now ? Goal
            : Backend.Bots.Find(racer.userId) is { } bot
                ? Math.Min(Goal - 1, (int)(bot.MinutesPlayed(group.since, now) / MinutesALevel))
            : racer.score;
    }

    /// <summary>Returns the group as a player's game needs it, with the player's own tier, on which the reward depends.</summary>
    static object Document(string id, Group group, string user) => new
    {
        _id = id, rankingId = IdOf(group.season), seasonNumber = group.season, Row(group, user)!.tier, createdAt = group.since,
    };

    /// <summary>
    /// Returns an answer with the group and its racers. `rockets` is the name under which the answer has the list of racers.
    /// </summary>
    Dictionary<string, object> Answer(string rockets, string user, string id, string result = "success")
    {
        var group = groups.Find(id)!;
        return new()
        {
            ["result"] = result, ["reason"] = "", ["group"] = Document(id, group, user), ["isOver"] = IsOver(group),
            ["remainingTime"] = (int)Math.Max(0, (EndOf(group) - UtcNow).TotalSeconds),
            [rockets] = Standing(group).ToDictionary(place => $"{place.Racer.name}|{place.Racer.lane}",
                place => new
                {
                    place.Racer.userId, score = place.Score,
                    metaData = new { laneNumber = place.Racer.lane, teamInfo = Backend.Get<Teams>().InfoOf(place.Racer.userId) },
                }),
        };
    }

    // ---- What players do ----

    object Register(string user, Request request)
    {
        if (Find(user) is { } known) return Answer("rankingGroup", user, known, "In a group");
        if (request.rankingId != IdOf(Season) || UtcNow >= LastTimeToJoin(Season)) throw new Refusal("Cannot register to this ranking");
        if (!int.TryParse(request.tier, out int tier) || NameOf(request) is not { Length: > 0 } name) throw new Refusal("invalid input");
        return Answer("rankingGroup", user, Seat(user, name, tier));
    }

    /// <summary>
    /// Finds a race for the player, and returns its id. In an open race the player replaces the last bot. If none is open, a new race
    /// begins.
    /// </summary>
    string Seat(string user, string name, int tier)
    {
        LeaveOldOnes(user);
        if (Groups.Where(group => IsOpen(group.Value)).Select(group => group.Key).FirstOrDefault() is { } id)
        {
            var group = groups.Find(id)!;
            var seat = Standing(group).Last(place => !IsPlayer(place.Racer)).Racer;
            group.racers[group.racers.IndexOf(seat)] = new(user, name, seat.lane, tier);
            groups.Put(id, group);
            return id;
        }
        id = $"{Guid.CreateVersion7():N}";
        groups.Put(id, new(Season, UtcNow, [new(user, name, 1, tier), .. Rivals(tier)]));
        return id;
    }

    bool IsOpen(Group group) =>
        group.season == Season && !IsOver(group) && UtcNow - group.since < longestWait && !group.racers.TrueForAll(IsPlayer)
            && Standing(group)[0].Score <= HeadStart;

    bool IsPlayer(Racer racer) => Backend.Bots.Find(racer.userId) == null;

    /// <summary>
    /// Takes a player out of old races before the player joins a new one. Races whose end another player hasn't seen yet are left as they
    /// are.
    /// </summary>
    void LeaveOldOnes(string user)
    {
        foreach (var (id, group) in groups.All.ToArray())
            if (!HasBegun(group) || !group.racers.Exists(racer => IsPlayer(racer) && racer.endedOn == null)) Leave(id, group, user);
    }

    /// <summary>Takes a player out of a group. A group without players is deleted.</summary>
    void Leave(string id, Group group, string user)
    {
        if (group.racers.RemoveAll(racer => racer.userId == user) == 0) return;
        if (group.racers.Exists(IsPlayer)) groups.Put(id, group);
        else groups.Remove(id);
    }

    /// <summary>Draws the bots for a new group. Those who won't play long enough for one level are left out.</summary>
    IEnumerable<Racer> Rivals(int tier) => Backend.Bots.Draw(Seats - 1,
        bot => bot.Level >= OpenLevel && bot.MinutesPlayed(UtcNow, UtcNow + raceLength) >= MinutesALevel, Random.Shared)
        .Select((bot, i) => new Racer(bot.Id, bot.Name, i + 2, tier, landed: LandingOf(bot)));

    /// <summary>Returns the time at which a bot that starts now will land, or null if it won't land within the race.</summary>
    DateTime? LandingOf(Bot bot)
    {
        const double minutes = Goal * MinutesALevel;
        DateTime start = UtcNow, early = start, late = start + raceLength;
        if (bot.MinutesPlayed(start, late) < minutes) return null;
        while (late - early > TimeSpan.FromSeconds(1))
        {
            var middle = early + (late - early) / 2;
            if (bot.MinutesPlayed(start, middle) < minutes) early = middle;
            else late = middle;
        }
        return late;
    }

    /// <summary>Stores a player's score in the race so far. A game may send the same score again.</summary>
    object Submit(string user, Request request)
    {
        string id = FindOrRefuse(user);
        // A computer that was asleep doesn't know yet that the player is in another race.
        if (request.groupId is { Length: > 0 } known && known != id) throw new Refusal("ranking not found");
        var group = groups.Find(id)!;
        var racer = Row(group, user)!;
        if (!IsOver(group))
        {
            int score = Math.Clamp(request.score, racer.score, Goal);
            group.racers[group.racers.IndexOf(racer)] = racer with
            {
                name = NameOf(request) is { Length: > 0 } name ? name : racer.name, score = score,
                landed = racer.landed ?? (score == Goal ? UtcNow : null),
            };
            groups.Put(id, group);
        }
        return Answer("rankings", user, id);
    }

    /// <summary>Tells a game what its player has won. The answer stays the same until the game confirms it.</summary>
    object ReceiveReward(string user)
    {
        var group = groups.Find(FindOrRefuse(user))!;
        if (!IsOver(group)) throw new Refusal("Ranking is still ongoing");
        var places = Standing(group);
        int rank = Array.FindIndex(places, place => place.Racer.userId == user);
        return places[rank].Score >= leastScores.GetValueOrDefault($"{places[rank].Racer.tier}", Goal)
            && prizes.TryGetValue($"{rank + 1}", out var prize)
            ? new { result = "success", reason = "", reward = prize }
            : new { result = "success", reason = "not ranked", reward = new Dictionary<string, int>() };
    }

    /// <summary>
    /// Notes that a player has seen the end of the race. If the answer is lost, the same computer may ask again. Another computer is
    /// refused: its game would hand out the reward once more.
    /// </summary>
    object Confirm(string user, Request request)
    {
        if (Find(user) is not { } id)
        {
            var last = Groups.Select(group => group.Value).Where(group => Row(group, user) != null).MaxBy(group => group.since);
            if (last == null || Row(last, user)!.endedOn != request.deviceId) throw new Refusal("ranking not found");
            return Done;
        }
        var group = groups.Find(id)!;
        if (!IsOver(group)) throw new Refusal("Ranking is still ongoing");
        var racer = Row(group, user)!;
        group.racers[group.racers.IndexOf(racer)] = racer with { endedOn = request.deviceId ?? "" };
        groups.Put(id, group);
        return Done;
    }

    public override void Forget(string user)
    {
        foreach (var (id, group) in groups.All.ToArray()) Leave(id, group, user);
    }
}
