using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// Rankings by progress, one of everybody and one for each country. Most on them are the people of this world, who play on.
/// </summary>
sealed class Leaderboards : Service
{
    const int MostPlayers = 1000, MostTeams = 100, MostFriends = 8, LongestName = 64;

    /// <summary>A level takes the people so long, and a round of the cup, once they have cleared all levels.</summary>
    const double MinutesALevel = 45, MinutesARound = 60;

    /// <summary>Others' rows are at most so old: they are the same for everybody who looks.</summary>
    static readonly TimeSpan boardsLast = TimeSpan.FromSeconds(5);

    sealed record ListRequest(string? country)
    {
        public ListRequest() : this("") { }
    }

    sealed record Row(string? userId, string? name, int score1, int score2, string? country)
    {
        public Row() : this("", "", 0, 0, "") { }
    }

    readonly Shelf<Row> players;
    readonly Shelf<Born> born;

    /// <summary>When this world began; its people have played since.</summary>
    sealed record Born(DateTime Time);

    Dictionary<string, Board> boards = [];
    DateTime boardsMade;

    public Leaderboards(Backend home) : base(home, "leaderboards")
    {
        (players, born) = (new(home.Store, "leaderboard player"), new(home.Store, "leaderboard world"));
        OnUser<ListRequest>("/players/list", (user, request) => new ReadyAnswer(
        [
            """{"result":"success","global":["""u8.ToArray(), .. ListFor(user, ""),
            """],"local":["""u8.ToArray(), .. ListFor(user, request.country ?? ""), "]}"u8.ToArray(),
        ]));
        OnUser<Row>("/players/update", (user, row) =>
        {
            players.Put(user, new(user, Text(row.name, LongestName), Home.World.LevelOf(row.score1),
                Math.Clamp(row.score2, 0, Teams.MostLevels), Text(row.country, LongestName)));
            return Done;
        });
        OnUser("/players/friends", user => new
        {
            result = "success", friends = (players.Find(user) is { } own ? FriendsOf(user).Append(own) : FriendsOf(user)).Select(Describe),
        });
        OnUser<ListRequest>("/teams/list", (_, request) =>
        {
            var all = Home.Get<Teams>().Scores().OrderByDescending(team => team.Score).ToArray();
            return new
            {
                result = "success", capacity = Teams.Capacity, global = Rows(all),
                local = Rows(all.Where(team => team.Team.country == request.country)),
            };

            static IEnumerable<object> Rows(IEnumerable<(TeamRecord Team, int Score, int Count)> teams) => teams.Take(MostTeams)
                .Select(team => new { teamId = team.Team._id, team.Team.name, score = team.Score, memberCount = team.Count,
                    team.Team.metaData });
        });
    }

    public override void Forget(string user)
    {
        players.Remove(user);
        boards.Clear();
    }

    // ---- The people ----

    /// <summary>When this world began. A stored time that can't be right comes from a wrong clock: then the world begins anew.</summary>
    DateTime Start
    {
        get
        {
            if (!Home.Clock.IsPlausible) return UtcNow;
            var start = born.Find("")?.Time ?? default;
            return start >= WorldClock.Earliest && start <= UtcNow ? start : born.Put("", new(UtcNow)).Time;
        }
    }

    /// <summary>How far somebody of the world has come by now.</summary>
    public (int Level, int Rounds) ProgressOf(Person person)
    {
        double levels = person.Level + person.MinutesPlayed(Start, UtcNow) / MinutesALevel;
        int last = Home.World.LastLevel;
        return ((int)Math.Min(levels, last), levels > last ? (int)((levels - last) * MinutesALevel / MinutesARound) : 0);
    }

    Row RowOf(Person person) =>
        ProgressOf(person) is var (level, rounds) ? new(person.Id, person.Name, level, rounds, person.Country) : new();

    // ---- What players see ----

    /// <summary>Of a country, or of everybody.</summary>
    Board BoardOf(string country)
    {
        if ((UtcNow - boardsMade).Duration() > boardsLast) (boards, boardsMade) = ([], UtcNow);
        return boards.TryGetValue(country, out var board) ? board : boards[country] = new(Home.World.People.Select(RowOf)
            .Concat(players.All.Select(player => player.Value)).Where(row => country == "" || row.country == country)
            .OrderByDescending(row => row.score1).Take(MostPlayers).Select(row => (row.userId!, Write(row))));
    }

    /// <summary>The player who asks is on the list with his present progress, whatever his place.</summary>
    IEnumerable<ReadOnlyMemory<byte>> ListFor(string user, string country) =>
        BoardOf(country).For(user, players.Find(user) is { } own && (country == "" || own.country == country) ? Write(own) : null);

    /// <summary>The people first, so that the friends a player has are always the same.</summary>
    IEnumerable<Row> FriendsOf(string user) => Home.World.People.Where(person => IsFriend(user, person.Id)).Select(RowOf)
        .Concat(players.All.Where(player => player.Key != user && IsFriend(user, player.Key)).Select(player => player.Value))
        .Take(MostFriends);

    static bool IsFriend(string user, string person) => (user + person).Aggregate(7, static (hash, letter) => hash * 31 + letter) % 50 == 0;

    object Describe(Row row) =>
        new { row.userId, row.name, row.score1, row.score2, row.country,
            metaData = new { teamInfo = Home.Get<Teams>().InfoOf(row.userId!) } };

    string Write(Row row) => Json.Compact.Write(Describe(row));
}
