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
        OnUser<ListRequest>("/players/list", (_, request) =>
        {
            var all = All();
            return new { result = "success", global = Best(all), local = Best(all.Where(row => row.country == request.country)) };
        });
        OnUser<Row>("/players/update", (user, row) =>
        {
            players.Put(user, row with { userId = user, name = Shorten(row.name), country = Shorten(row.country) });
            return new { result = "success", reason = "" };
        });
        OnUser("/players/friends", user => new
        {
            result = "success", friends = Best(All().Where(row => row.userId == user || IsFriend(user, row.userId!)).Take(MostFriends)),
        });
        OnUser<ListRequest>("/teams/list", (_, request) =>
        {
            var all = Home.World.Teams.Select(TeamRow).OrderByDescending(team => team.score).ToArray();
            return new
            {
                result = "success", capacity = 30, global = all.Take(MostTeams),
                local = all.Where(team => team.country == request.country).Take(MostTeams),
            };
        });
    }

    DateTime Start => (born.Find("") ?? born.Put("", new(UtcNow))).Time;

    /// The people first, so that the friends a player has are always the same.
    List<Row> All()
    {
        var (start, now) = (Start, UtcNow);
        return
        [
            .. Home.World.People.Select(person =>
            {
                double minutes = person.MinutesPlayed(start, now), levels = person.Level + minutes / MinutesALevel;
                int rounds = levels > LastLevel ? (int)((levels - LastLevel) * MinutesALevel / MinutesARound) : 0;
                return new Row(person.Id, person.Name, (int)Math.Min(levels, LastLevel), rounds, person.Country);
            }),
            .. players.All.Select(player => player.Value),
        ];
    }

    IEnumerable<object> Best(IEnumerable<Row> rows) => rows.OrderByDescending(row => row.score1).Take(MostPlayers).Select(row => new
    {
        row.userId, row.name, row.score1, row.score2, row.country, metaData = new { teamInfo = TeamOf(row.userId!) },
    });

    static bool IsFriend(string user, string person) => (user + person).Aggregate(7, static (hash, letter) => hash * 31 + letter) % 50 == 0;

    static string Shorten(string? text) => text?.Length > LongestName ? text[..LongestName] : text ?? "";

    object? TeamOf(string userId)
    {
        string? name = Home.World.Find(userId)?.Name;
        var member = Home.World.Members.FirstOrDefault(member => member.Player == name && member.Rank != "Awaiting");
        return member == null ? null : new
        {
            teamId = member.Team, teamName = member.Team,
            metaData = new { badgeIndex = Home.World.Teams.First(team => team.Name == member.Team).Badge },
        };
    }

    TeamScore TeamRow(World.Team team)
    {
        string[] members = [.. Home.World.Members.Where(member => member.Team == team.Name && member.Rank != "Awaiting").Select(member => member.Player)];
        int score = Home.World.People.Where(person => members.Contains(person.Name)).Sum(person => person.Level);
        return new(team.Name, team.Name, score, members.Length, team.Country, new(team.Badge));
    }

    sealed record TeamScore(string teamId, string name, int score, int memberCount, string country, Badge metaData);

    sealed record Badge(int badgeIndex);
}
