using static QarthModule.ChampionsLeague.ChampionsLeagueProtocol;

namespace Zephra.Backends;

/// <summary>
/// The league behind the golden cup. A season lasts a week. A player who clears a first round in it gets a seat at a table of ten, and
/// after the season the best of each table get rewards through the reward exchange. Bots have most seats.
/// </summary>
sealed class ChampionsLeague : Service
{
    const int Seats = 10, Rivals = 8;

    /// <summary>The lowest level of bots who play for the cup.</summary>
    const int OpenLevel = 60;

    /// <summary>The minutes that a bot plays to clear a round.</summary>
    const double MinutesForTrophy = 15;

    static readonly DateTimeOffset firstStart = DateTimeOffset.FromUnixTimeMilliseconds(1646294400000);
    static readonly TimeSpan length = TimeSpan.FromDays(7);

    static readonly Reward[] prizes = [new("coin", 300), new("coin", 150), new("coin", 80), new("hammer", 1)];

    /// <summary>
    /// The players at a table, and the time at which it was made. `place` names the developers' database in which these players are
    /// registered. It's null for the players' own database.
    /// </summary>
    public sealed record Table(int season, long since, List<ChampionsLeagueUser> users, string? place = null);

    readonly Shelf<Table> tables;

    public ChampionsLeague(Backend backend) : base(backend, "championsLeague_v2")
    {
        tables = new(backend.Store, "leaguetable");
        // A session's key tells who the player is: the ids in the requests prove nothing.
        OnQuestion((string _, GetChampionsLeague _) =>
            new GetChampionsLeagueResp($"{Season}", StartOf(Season), StartOf(Season + 1), 0, 0, [], prizes, []));
        OnQuestion((string user, GetChampionsLeagueTableByUserId request) =>
            new TableResp(TableOf(user, request.dbRootRefPath) is { } id ? Describe(id) : null));
        OnQuestion((string user, GetChampionsLeagueTableByTableId request) =>
            new TableResp(Find(user, request.tableId) is { } id ? Describe(id) : null));
        OnQuestion((string user, UpdateChampionsLeagueProgress request) =>
            Progress(Backend.Get<PlayerRegistry>().KnowsDummy(request.userId, request.dbRootRefPath) ? request.userId! : user, request));
        OnQuestion<GetChampionsLeagueReward, RewardResp>(GetReward);
        OnQuestion((string user, DeleteUser _) =>
        {
            Forget(user);
            return new DeleteUserResp();
        });
    }

    public override void Forget(string user)
    {
        foreach (var (id, table) in tables.All.ToArray())
            if (table.users.RemoveAll(row => row.UserId == user) > 0) tables.Put(id, table);
    }

    long Now => new DateTimeOffset(UtcNow).ToUnixTimeMilliseconds();
    int Season => (int)Math.Floor((UtcNow - firstStart.UtcDateTime) / length);

    static long StartOf(int season) => (firstStart + season * length).ToUnixTimeMilliseconds();
    static DateTime Time(long milliseconds) => DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).UtcDateTime;

    static ChampionsLeagueUser? Row(Table table, string user) => table.users.Find(row => row.UserId == user);

    /// <summary>Returns the table's id if the player has a seat there, and null otherwise.</summary>
    string? Find(string user, string? id) => id != null && tables.Find(id) is { } table && Row(table, user) != null ? id : null;

    /// <summary>
    /// Returns the league's tables for the players of one database. Tables of future seasons are left out: they were made while the
    /// computer's clock was ahead.
    /// </summary>
    IEnumerable<KeyValuePair<string, Table>> TablesIn(string? place) =>
        tables.All.Where(table => (table.Value.place ?? "") == (place ?? "") && table.Value.season <= Season);

    /// <summary>
    /// Whether a player is done with a table: they have their reward, and the season is over. If the season isn't over, they got the reward
    /// while the clock was wrong, and still play.
    /// </summary>
    bool IsThrough(Table table, ChampionsLeagueUser row) => row.IsRewarded && table.season < Season;

    /// <summary>
    /// Returns the player's oldest table for which they haven't got the reward yet. If they have got all earlier rewards, that's this
    /// season's table. Null if there's none.
    /// </summary>
    string? TableOf(string user, string? place) => TablesIn(place)
        .Where(table => Row(table.Value, user) is { } row && !IsThrough(table.Value, row))
        .OrderBy(table => table.Value.season).Select(table => table.Key).FirstOrDefault();

    TableResp Progress(string user, UpdateChampionsLeagueProgress request)
    {
        string? id = TablesIn(request.dbRootRefPath)
            .Where(table => $"{table.Value.season}" == request.seasonId && Row(table.Value, user) != null)
            .Select(table => table.Key).FirstOrDefault();
        if (id == null && request.seasonId == $"{Season}" && Tree.HasUsers(request.dbRootRefPath)) id = Seat(user, request.dbRootRefPath);
        if (id == null) return new(null);
        var table = tables.Find(id)!;
        var row = Row(table, user)!;
        if (request.trophyCount > row.TrophyCount && !IsThrough(table, row))
        {
            table.users[table.users.IndexOf(row)] = row with { TrophyCount = request.trophyCount, UpdateTime = Now };
            tables.Put(id, table);
        }
        return new(Describe(id));
    }

    /// <summary>Gives a player a seat: at a table that has a free one, so that players meet, or else at a new table.</summary>
    string Seat(string user, string? place)
    {
        var (id, table) = TablesIn(place).FirstOrDefault(table => table.Value.season == Season && table.Value.users.Count < Seats);
        if (table == null)
        {
            id = $"{Guid.CreateVersion7():N}";
            table = new(Season, Now, [], place);
            foreach (var bot in Backend.Bots.Draw(Rivals, bot => bot.Level >= OpenLevel, Random.Shared)) Add(bot.Id);
        }
        Add(user);
        tables.Put(id, table);
        return id;

        void Add(string who) => table.users.Add(new((byte)table.users.Count, who, 0, Now, false));
    }

    /// <summary>Returns a table as games read it, with the bots' current trophies.</summary>
    ChampionsLeagueTable Describe(string id)
    {
        UpdateBots(id);
        var table = tables.Find(id)!;
        return new(id, $"{table.season}", StartOf(table.season), StartOf(table.season + 1), [.. table.users]);
    }

    /// <summary>Brings the bots' trophies up to date. After the season's end, they no longer change.</summary>
    void UpdateBots(string id)
    {
        var table = tables.Find(id)!;
        long end = StartOf(table.season + 1);
        var (since, now) = (Time(table.since), Time(Math.Min(Now, end)));
        bool hasChanged = false;
        for (int i = 0; i < table.users.Count; i++)
        {
            var row = table.users[i];
            if (Backend.Bots.Find(row.UserId!) is not { } bot) continue;
            // The round that has won the bot its seat counts as the first trophy.
            var trophies = (ushort)(1 + bot.MinutesPlayed(since, now) / MinutesForTrophy);
            if (trophies <= row.TrophyCount) continue;
            table.users[i] = row with { TrophyCount = trophies, UpdateTime = Math.Min(Now, end) };
            hasChanged = true;
        }
        if (hasChanged) tables.Put(id, table);
    }

    /// <summary>Returns the number of rounds that a bot has cleared in this season so far.</summary>
    public int RoundsOf(Bot bot) => (int)(bot.MinutesPlayed(Time(StartOf(Season)), UtcNow) / MinutesForTrophy);

    /// <summary>Gives a player the reward, only once and only after the season's end.</summary>
    RewardResp GetReward(string user, GetChampionsLeagueReward request)
    {
        if (Find(user, request.tableId) is not { } id || tables.Find(id) is not { } table || StartOf(table.season + 1) > Now)
            return new(false, null);
        UpdateBots(id);
        var row = Row(table, user)!;
        if (row.IsRewarded) return new(false, Describe(id));
        int rank = table.users.OrderByDescending(other => other.TrophyCount).ThenBy(other => other.UpdateTime)
            .ThenBy(other => other.JoinIndex)
            .ToList().IndexOf(row);
        Backend.Store.Together(() =>
        {
            if (rank < prizes.Length)
                Backend.Get<RewardExchange>().Give(new(user, "goldencup", [new(prizes[rank].ItemId, prizes[rank].Count)], table.place),
                    id: $"{id}-{user}");
            table.users[table.users.IndexOf(row)] = row with { IsRewarded = true };
            tables.Put(id, table);
        });
        return new(true, Describe(id));
    }
}
