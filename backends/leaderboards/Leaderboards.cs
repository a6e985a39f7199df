using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// Leaderboards by progress: one of all players, and one for each country. Most rows are bots, whose progress grows with time.
/// </summary>
sealed class Leaderboards : Service
{
    const int MaxPlayers = 1000, MaxTeams = 100, MaxFriends = 8, MaxNameLength = 64;

    /// <summary>
    /// The growth of a bot's level whenever it has played twice as long, as a part of its first level. If bots didn't slow down, they'd all
    /// clear the last level within a year, and no new player could overtake them.
    /// </summary>
    const double Growth = 0.06;

    /// <summary>The minutes that each bot has already played when it begins to slow down.</summary>
    const double FirstMinutes = 150;

    /// <summary>The time for which all players get the same board. Only a player's own row is always up to date.</summary>
    static readonly TimeSpan boardLifetime = TimeSpan.FromSeconds(5);

    sealed record ListRequest(string? country)
    {
        public ListRequest() : this("") { }
    }

    sealed record Row(string? userId, string? name, int score1, int score2, string? country)
    {
        public Row() : this("", "", 0, 0, "") { }
    }

    /// <summary>The time at which the bots began to play.</summary>
    sealed record Start(DateTime Time);

    readonly Shelf<Row> players;
    readonly Shelf<Start> botsStart;
    Dictionary<string, Board> boards = [];
    DateTime boardsMade;

    public Leaderboards(Backend backend) : base(backend, "leaderboards")
    {
        players = new(backend.Store, "leaderboard player");
        botsStart = new(backend.Store, "leaderboard world");
        OnUser<ListRequest>("/players/list", (user, request) => new ReadyAnswer(
        [
            """{"result":"success","global":["""u8.ToArray(), .. ListFor(user, ""),
            """],"local":["""u8.ToArray(), .. ListFor(user, request.country ?? ""), "]}"u8.ToArray(),
        ]));
        OnUser<Row>("/players/update", (user, row) =>
        {
            players.Put(user, new(user, Text(row.name, MaxNameLength), Backend.Bots.LevelOf(row.score1),
                Math.Clamp(row.score2, 0, Teams.MaxProgress), Text(row.country, MaxNameLength)));
            return Done;
        });
        OnUser("/players/friends", user => new
        {
            result = "success", friends = (players.Find(user) is { } own ? FriendsOf(user).Append(own) : FriendsOf(user)).Select(Describe),
        });
        OnUser<ListRequest>("/teams/list", (_, request) =>
        {
            var all = Backend.Get<Teams>().Scores().OrderByDescending(team => team.Score).ToArray();
            return new
            {
                result = "success", capacity = Teams.Capacity, global = Rows(all),
                local = Rows(all.Where(team => team.Team.country == request.country)),
            };

            static IEnumerable<object> Rows(IEnumerable<(TeamRecord Team, int Score, int Count)> teams) => teams.Take(MaxTeams)
                .Select(team => new { teamId = team.Team._id, team.Team.name, score = team.Score, memberCount = team.Count,
                    team.Team.metaData });
        });
    }

    public override void Forget(string user)
    {
        players.Remove(user);
        boards.Clear();
    }

    // ---- Bots ----

    /// <summary>
    /// Returns when the bots began to play. If the time isn't known, or can't be right because the clock was wrong, they begin now.
    /// </summary>
    DateTime FindOrSetStart()
    {
        var now = UtcNow;
        if (botsStart.Find("") is { } start && start.Time <= now) return start.Time;
        return Backend.Clock.IsPlausible ? botsStart.Put("", new(now)).Time : now;
    }

    /// <summary>Returns how far a bot has come by now, and how many rounds of this week's golden cup it has cleared.</summary>
    public (int Level, int Rounds) ProgressOf(Bot bot)
    {
        double growth = Growth * Math.Log2(1 + bot.MinutesPlayed(FindOrSetStart(), UtcNow) / FirstMinutes);
        int level = Backend.Bots.LevelOf((int)(bot.Level * (1 + growth)));
        return (level, level == Backend.Bots.LastLevel ? Backend.Get<ChampionsLeague>().RoundsOf(bot) : 0);
    }

    Row RowOf(Bot bot)
    {
        var (level, rounds) = ProgressOf(bot);
        return new(bot.Id, bot.Name, level, rounds, bot.Country);
    }

    // ---- What players see ----

    /// <summary>Returns the leaderboard of a country, or of all players for "".</summary>
    Board BoardOf(string country)
    {
        if ((UtcNow - boardsMade).Duration() > boardLifetime)
        {
            boards = [];
            boardsMade = UtcNow;
        }
        return boards.TryGetValue(country, out var board) ? board : boards[country] = new(Backend.Bots.All.Select(RowOf)
            .Concat(players.All.Select(player => player.Value)).Where(row => country == "" || row.country == country)
            .OrderByDescending(row => row.score1).Take(MaxPlayers).Select(row => (row.userId!, Write(row))));
    }

    /// <summary>
    /// Returns the rows to send to a player. If the player belongs to this leaderboard, their own row is included, whatever its place.
    /// </summary>
    IEnumerable<ReadOnlyMemory<byte>> ListFor(string user, string country) =>
        BoardOf(country).For(user, players.Find(user) is { } own && (country == "" || own.country == country) ? Write(own) : null);

    /// <summary>
    /// Returns the friends of a player, up to a limit. Bots come first, so that new players don't push earlier friends off the list.
    /// </summary>
    IEnumerable<Row> FriendsOf(string user) => Backend.Bots.All.Where(bot => IsFriend(user, bot.Id)).Select(RowOf)
        .Concat(players.All.Where(player => player.Key != user && IsFriend(user, player.Key)).Select(player => player.Value))
        .Take(MaxFriends);

    /// <summary>
    /// Whether two players are friends. Nobody can choose friends here, so one player in fifty is a friend, always the same ones. With some
    /// 600 bots, that fills the list.
    /// </summary>
    static bool IsFriend(string user, string other) => (user + other).Aggregate(7, (hash, letter) => hash * 31 + letter) % 50 == 0;

    object Describe(Row row) =>
        new { row.userId, row.name, row.score1, row.score2, row.country,
            metaData = new { teamInfo = Backend.Get<Teams>().InfoOf(row.userId!) } };

    string Write(Row row) => Json.Compact.Write(Describe(row));
}
