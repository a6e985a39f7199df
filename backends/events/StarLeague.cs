using System.Text.Json.Nodes;

namespace Zephra.Backends;

/// <summary>
/// The bots in the groups of the star league. Each group is a node of the realtime database, into which players' games write their own
/// rows. This service writes the bots' rows when a player reads the group, and from then on every few seconds until the ranking ends.
/// </summary>
sealed class StarLeague : Service
{
    /// <summary>Once a group has this many rows, players can begin the next one.</summary>
    const int Seats = 45;

    /// <summary>Bots join a group until it has this many rows.</summary>
    const int Rivals = 35;

    /// <summary>The minutes that a bot plays for a star.</summary>
    const double MinutesForStar = 4;

    /// <summary>The lowest level of bots in the league. Players need the same level.</summary>
    const int OpenLevel = 35;

    const int Types = 5, GroupsOfType = 100_000, LastRanking = 100_000, HoursToPacific = 8;

    const string Root = "new_starleague";

    static readonly DateTime firstMonday = new(2022, 1, 3);

    static readonly TimeSpan interval = TimeSpan.FromSeconds(5);

    readonly Tree tree;
    readonly HashSet<(int Ranking, int Group)> watched = [];

    public StarLeague(Backend backend, Tree tree) : base(backend, "starleague")
    {
        this.tree = tree;
        tree.Reading += Visit;
        tree.IsValid = IsValid;
        backend.Every(interval, PlayOn);
    }

    /// <summary>Returns the start and end of a ranking, in UTC.</summary>
    static (DateTime Start, DateTime End) Period(int ranking)
    {
        var (week, slot) = (ranking / 10, ranking % 10);
        var start = firstMonday.AddDays(week * 7 + slot * 2 - 2).AddHours(HoursToPacific);
        return (start, start.AddDays(slot == 3 ? 3 : 2));
    }

    /// <summary>Called before a player reads a node. If the node is in a group, the group's bots play on.</summary>
    void Visit(string path)
    {
        if (path.Split('/') is not [Root, var ranking, "groups", var group, ..]) return;
        if (!int.TryParse(ranking, out int index) || !int.TryParse(group, out int number)) return;
        if (!IsInUse(index, number)) return;
        watched.Add((index, number));
        Play(index, number);
    }

    /// <summary>Whether a group has rows already, or is the one that players join now.</summary>
    bool IsInUse(int ranking, int group) => tree.Read(PathOf(ranking, group)) != null || IsOpen(ranking, group);

    /// <summary>
    /// Whether players may join a group. The type of a group depends on its players' levels. While the ranking runs, players fill the
    /// groups of each type one after the other.
    /// </summary>
    bool IsOpen(int ranking, int group)
    {
        int type = group / GroupsOfType;
        if (ranking is < 1 or > LastRanking || type is < 1 or > Types) return false;
        var (start, end) = Period(ranking);
        if (UtcNow < start || UtcNow >= end) return false;
        int filling = NumberIn(tree.Read(PathOfFilling(ranking, type))) ?? type * GroupsOfType;
        return group == filling || group == filling + 1 && tree.Read(PathOf(ranking, filling)) is JsonObject { Count: >= Seats };
    }

    static int? NumberIn(JsonNode? node) => node is JsonValue value && value.TryGetValue(out int number) ? number : null;

    /// <summary>
    /// Whether a player's game may write a value. The number of the group that players join now must be right, as other players' games use
    /// it. A computer that was asleep mustn't replace the stars that the player has won on another one meanwhile.
    /// </summary>
    bool IsValid(string path, JsonNode? value)
    {
        string[] names = path.Split('/');
        if (names is [Root, _, "groups", _, _, "score", ..]) return !(NumberIn(tree.Read(path)) > NumberIn(value));
        if (names is not [Root, var ranking, "info", ..]) return true;
        return int.TryParse(ranking, out int index) && NumberIn(value) is { } group
            && path == PathOfFilling(index, group / GroupsOfType) && IsOpen(index, group);
    }

    static string PathOf(int ranking, int group) => $"{Root}/{ranking}/groups/{group}/";

    static string PathOfFilling(int ranking, int type) => $"{Root}/{ranking}/info/current_group/{type}/";

    void PlayOn()
    {
        foreach (var (ranking, group) in watched.ToArray())
        {
            Play(ranking, group);
            if (Period(ranking).End < UtcNow) watched.Remove((ranking, group));
        }
    }

    /// <summary>Writes the bots' current stars into a group.</summary>
    void Play(int ranking, int group)
    {
        var (start, end) = Period(ranking);
        string path = PathOf(ranking, group);
        var rows = tree.Read(path) as JsonObject;
        int players = rows?.Count ?? 0;
        var now = UtcNow < end ? UtcNow : end;
        List<(string, JsonNode?)> changes = [];
        foreach (var bot in RivalsOf(ranking, group))
        {
            int stars = (int)(bot.MinutesPlayed(start, now) / MinutesForStar);
            if (rows?[bot.Id] is { } row)
            {
                if ((int?)row["score"] != stars) changes.Add(($"{path}{bot.Id}/score/", stars));
            }
            else if (players++ < Rivals) changes.Add(($"{path}{bot.Id}/", new JsonObject { ["name"] = bot.Name, ["score"] = stars }));
        }
        if (changes.Count > 0) tree.Write([.. changes]);
    }

    /// <summary>Draws the bots of a group, always the same ones for the same group.</summary>
    IEnumerable<Bot> RivalsOf(int ranking, int group) =>
        Backend.Bots.Draw(Rivals, bot => bot.Level >= OpenLevel, new(ranking * 397 ^ group));

    public override void Forget(string user)
    {
        foreach (var (ranking, node) in tree.Read($"{Root}/") as JsonObject ?? [])
            foreach (var (group, rows) in node?["groups"] as JsonObject ?? [])
                if (rows?[user] != null) tree.Write(($"{Root}/{ranking}/groups/{group}/{user}/", null));
    }
}
