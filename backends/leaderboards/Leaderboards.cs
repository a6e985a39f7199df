namespace Zephra.Backends;

/// Who has come how far, of everybody and of a country. Most are the people of this world, who play on.
sealed class Leaderboards : Service
{
    const int MostPlayers = 1000, MostTeams = 100, MostFriends = 8, LongestName = 64, LastLevel = 120;

    /// A level takes the people so long, and a round of the cup, once they have cleared all levels.
    const double MinutesALevel = 45, MinutesARound = 60;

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

    /// When this world began; its people have played since.
    sealed record Born(DateTime Time);

    public Leaderboards(Backend home) : base(home, "leaderboards")
    {
        (players, born) = (new(home.Store, "leaderboard player"), new(home.Store, "leaderboard world"));
        OnUser<ListRequest>("/players/list", (user, request) =>
        {
            var all = All();
            return new { result = "success", global = Best(all, user), local = Best(all.Where(row => row.country == request.country), user) };
        });
        OnUser<Row>("/players/update", (user, row) =>
        {
            players.Put(user, row with { userId = user, name = Shorten(row.name), country = Shorten(row.country) });
            return new { result = "success", reason = "" };
        });
        OnUser("/players/friends", user =>
        {
            var mine = All().ToLookup(row => row.userId == user);
            return new { result = "success", friends = Best([.. mine[false].Where(row => IsFriend(user, row.userId!)).Take(MostFriends), .. mine[true]], user) };
        });
        OnUser<ListRequest>("/teams/list", (_, request) =>
        {
            var all = Home.Get<Teams>().Scores().OrderByDescending(team => team.Score).ToArray();
            return new
            {
                result = "success", capacity = Teams.Capacity, global = Rows(all), local = Rows(all.Where(team => team.Team.country == request.country)),
            };

            static IEnumerable<object> Rows(IEnumerable<(TeamRecord Team, int Score, int Count)> teams) => teams.Take(MostTeams)
                .Select(team => new { teamId = team.Team._id, team.Team.name, score = team.Score, memberCount = team.Count, team.Team.metaData });
        });
    }

    DateTime Start => (born.Find("") ?? born.Put("", new(UtcNow))).Time;

    /// How far somebody of the world has come by now.
    public (int Level, int Rounds) ProgressOf(Person person)
    {
        double levels = person.Level + person.MinutesPlayed(Start, UtcNow) / MinutesALevel;
        return ((int)Math.Min(levels, LastLevel), levels > LastLevel ? (int)((levels - LastLevel) * MinutesALevel / MinutesARound) : 0);
    }

    /// The people first, so that the friends a player has are always the same.
    List<Row> All() =>
    [
        .. Home.World.People.Select(person => ProgressOf(person) is var (level, rounds)
            ? new Row(person.Id, person.Name, level, rounds, person.Country) : new()),
        .. players.All.Select(player => player.Value),
    ];

    /// And whoever asks, wherever he stands.
    IEnumerable<object> Best(IEnumerable<Row> rows, string user) => rows.OrderByDescending(row => row.score1)
        .Where((row, place) => place < MostPlayers || row.userId == user)
        .Select(row => new { row.userId, row.name, row.score1, row.score2, row.country, metaData = new { teamInfo = TeamOf(row.userId!) } });

    static bool IsFriend(string user, string person) => (user + person).Aggregate(7, static (hash, letter) => hash * 31 + letter) % 50 == 0;

    static string Shorten(string? text) => text?.Length > LongestName ? text[..LongestName] : text ?? "";

    object? TeamOf(string userId) => Home.Get<Teams>().TeamOf(userId) is { } team
        ? new { teamId = team._id, teamName = team.name, team.metaData } : null;
}
