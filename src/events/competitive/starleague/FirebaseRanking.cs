using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// The groups of the star league, in the realtime database. The player is in a group from their first look at the league until they have
/// seen the result.
/// </summary>
public static class FirebaseRanking
{
    /// <summary>How many group numbers are reserved for each type of group. The groups of type 2 are numbered from 200,000.</summary>
    const int GROUP_INDEX = 100_000;

    const int MAX_GROUP_USERS = 45;

    const string RootPath = "new_starleague";

    /// <summary>The name that is shown for players whose name is missing.</summary>
    const string Nameless = "unknown";

    /// <summary>The number of the player's group in each ranking; 0 if there's none.</summary>
    internal static readonly Kept<int> group = new("NEW_RANKING_GROUP") { Of = GetRankingIndex };

    internal static readonly Kept<string> name = new("NEW_RANKING_NAME", "");

    /// <summary>The ranking that the player takes part in, until they have seen its result. 0 if there's none.</summary>
    static readonly PerPlayer<int> joined = new(FindJoined);

    static readonly PerPlayer<Table> table = new(() => new());
    static readonly PerPlayer<Task?> check = new(), writing = new();

    static IDisposable? cachedGroup;

    static FirebaseRanking() => PlayerState.Forgotten += Leave;

    /// <summary>
    /// The rows of the player's group, the player's id in it, whether the player's own row still has to be written, and whether the rows
    /// were read after the ranking's end.
    /// </summary>
    sealed class Table
    {
        public readonly Dictionary<string, RankingInfo> Rows = [];
        public string? Me;
        public bool IsToWrite;
        public bool IsFinal;
    }

    /// <summary>Registers the league for changes of the player's name and of the network. Called once, when the game starts.</summary>
    public static void Register()
    {
        UserNickNameManager.Add(UserNickNameManager.Service.StarLeague, new(() => name.Value, ChangeUserName, IsRead: () => AmIInTable));
        GlobalNetworkChecker.OnNetworkStateChanged += OnNetworkChanged;
    }

    // ---- The player's group ----

    static Dictionary<string, RankingInfo> Rows => table.Value.Rows;

    /// <summary>The players in the group, with their present stars.</summary>
    public static IReadOnlyCollection<RankingInfo> rankingInfos => Rows.Values;

    /// <summary>The player's id in the group; null while the group isn't known.</summary>
    public static string? RankingId => table.Value.Me;

    /// <summary>Returns the player's id; null until the game has logged in.</summary>
    public static string? GetMyId() => KaironHelper.UserId;

    /// <summary>Returns the name that other players see in the table.</summary>
    public static string GetUserName() => UserNickNameManager.GetExistingName();

    /// <summary>The player's own row.</summary>
    public static RankingInfo? Mine => RankingId is { } me ? Rows.GetValueOrDefault(me) : null;

    public static bool AmIInTable => Mine != null;

    /// <summary>Returns the ranking that the player takes part in, even after its end, or else the present one.</summary>
    public static int GetRankingIndex() => joined.Value != 0 ? joined.Value : StarLeagueManager.GetRankingIndexByNow();

    static int FindJoined()
    {
        int now = StarLeagueManager.GetRankingIndexByNow();
        return group.Periods.FirstOrDefault(ranking => ranking == now || ranking < now && StarLeagueManager.IsToSettle(ranking));
    }

    /// <summary>
    /// Finds out anew which ranking the player takes part in: their ranking may be over, or a wrong clock may have been corrected.
    /// </summary>
    internal static void FindRanking()
    {
        int found = FindJoined();
        if (found == joined.Value) return;
        Leave();
        joined.Value = found;
    }

    /// <summary>Returns the number of the player's group, or 0 if there's none.</summary>
    public static int GetGroupIndex() => group.Value;

    /// <summary>Returns the path of a ranking in the database.</summary>
    public static string GetRankingReference(int ranking) => $"{RootPath}/{ranking}";
    public static string GetGroupReference(int ranking, int group) => $"{GetRankingReference(ranking)}/groups/{group}";

    static string MyGroup => GetGroupReference(GetRankingIndex(), GetGroupIndex());

    /// <summary>Whether the player's group is known, and the game receives its changes.</summary>
    public static bool Initialized => cachedGroup != null;

    /// <summary>
    /// Lets the player join a group, or loads the group that they're already in. After the ranking's end, the group is loaded again: if the
    /// computer was asleep, the last changes are missing.
    /// </summary>
    public static Task CheckRanking()
    {
        if (StarLeagueManager.IsFinished && !table.Value.IsFinal) Leave();
        if (Initialized) return Task.CompletedTask;
        // Only one check runs at a time, so that the player never comes into two groups.
        return check.Value is { IsCompleted: false } running ? running : check.Value = Enter();
    }

    static async Task Enter()
    {
        int player = PlayerState.Version;
        if (!ServerTime.Instance.IsValidServerTime) await ServerTime.Instance.Fetch().InTime(Server.SlowAnswerSeconds);
        if (!await KaironHelper.WaitReady() || player != PlayerState.Version || GetMyId() is not { } me) return;
        if (ServerTime.Instance.IsValidServerTime) StarLeagueManager.Update();
        // The computer's clock may be wrong: going by it, the player could join another ranking, or end their own too early.
        else if (GetGroupIndex() == 0 || StarLeagueManager.IsFinished) return;
        int ranking = GetRankingIndex();
        if (ranking < 1) return;
        if (GetGroupIndex() == 0)
        {
            await Join(ranking, me, player);
            return;
        }
        Debugger.Info($"Group Already Saved: {GetGroupIndex()}");
        if (await GetGroup(ranking, GetGroupIndex()) is not { } rows || player != PlayerState.Version) return;
        if (rows.ContainsKey(me)) Watch(me, rows);
        else
        {
            ResetRankingIndex();
            await Join(StarLeagueManager.GetRankingIndexByNow(), me, player);
        }
    }

    /// <summary>Joins the group that is being filled now.</summary>
    static async Task Join(int ranking, string me, int player)
    {
        if (!StarLeagueManager.CanShow) return;
        int type = StarLeagueManager.GetGroupType();
        string current = $"{GetRankingReference(ranking)}/info/current_group/{type}";
        var (known, trouble, reason) = await Database.Read<int?>(current);
        if (trouble is not (Trouble.None or Trouble.Damaged))
        {
            Debugger.Info($"Cannot read info. {reason}");
            return;
        }
        int group = known ?? type * GROUP_INDEX;
        if (known == null) SetServerCurrentGroup(current, group);
        while (true)
        {
            if (await GetGroup(ranking, group) is not { } rows) return;
            if (rows.Count < MAX_GROUP_USERS || rows.ContainsKey(me))
            {
                RankingInfo row = new(me, rows.GetValueOrDefault(me)?.score ?? 0, GetUserName());
                if (!await Write(GetGroupReference(ranking, group), row) || player != PlayerState.Version) return;
                Preferences.Together(() =>
                {
                    FirebaseRanking.group.In(ranking).Value = group;
                    FindRanking();
                    MadeUpRivals.Join(ranking);
                });
                rows[me] = row;
                Watch(me, rows);
                return;
            }
            SetServerCurrentGroup(current, ++group);
        }
    }

    /// <summary>
    /// Raises the number of the group that is being filled. It's never lowered, even if other players have raised it further meanwhile.
    /// </summary>
    static void SetServerCurrentGroup(string path, int group) =>
        Database.Change<int?>(path, saved => saved >= group ? saved : group).Forget();

    /// <summary>Returns the rows of a group by the players' ids, or null if it can't be read now.</summary>
    static async Task<Dictionary<string, RankingInfo>?> GetGroup(int ranking, int group)
    {
        var (rows, trouble, reason) = await Database.Read<Dictionary<string, JToken>>(GetGroupReference(ranking, group));
        var players = Read(rows).ToDictionary(row => row.id);
        // A group that nobody has joined yet is null. Any other answer without players is wrong: going by it, the player would lose their
        // own group, and the reward.
        if (trouble == Trouble.None && (rows == null || players.Count > 0)) return players;
        Debugger.Info($"GetGroup IsFaulted: {reason}");
        return null;
    }

    /// <summary>
    /// Reads rows from the database. Leaves out or replaces whatever isn't valid: other players can write anything into their rows.
    /// </summary>
    static IEnumerable<RankingInfo> Read(Dictionary<string, JToken>? rows) =>
        from row in rows ?? []
        where row.Value is JObject
        select new RankingInfo(row.Key, row.Value["score"] is JValue { Value: long score } ? score : 0,
            row.Value["name"] is JValue { Value: string name } ? name : Nameless);

    /// <summary>Sets the rows of the player's group, and listens to all further changes of the group in the database.</summary>
    internal static void Watch(string me, Dictionary<string, RankingInfo> rows)
    {
        Leave();
        table.Value.Me = me;
        table.Value.IsFinal = StarLeagueManager.IsFinished;
        Take(rows.Values);
        cachedGroup = Database.Listen<Dictionary<string, JToken>>(MyGroup, changed => Take(Read(changed)));
    }

    /// <summary>
    /// Takes over rows from the database. Stars that the player has won on another computer count here, too. Stars won here while the
    /// database couldn't be reached are written now.
    /// </summary>
    static void Take(IEnumerable<RankingInfo> rows)
    {
        foreach (var row in rows) Rows[row.id] = row;
        if (Mine is not { } mine) return;
        StarLeagueManager.RaiseStars(mine.score);
        WriteScore(StarLeagueManager.stars.Value);
    }

    static void Leave()
    {
        cachedGroup?.Dispose();
        cachedGroup = null;
        table.Value = new();
    }

    // ---- Sending scores and names ----

    /// <summary>Writes the player's score for others to see, if it's higher than the last one.</summary>
    public static void WriteScore(int score)
    {
        if (Mine is not { } mine || score <= mine.score) return;
        Rows[mine.id] = mine with { score = score };
        WriteMine();
    }

    /// <summary>Writes the player's row. Only one write runs at a time: otherwise an older row could replace a newer one.</summary>
    static void WriteMine()
    {
        table.Value.IsToWrite = true;
        if (writing.Value is not { IsCompleted: false }) writing.Value = WriteNewest();
    }

    static async Task WriteNewest()
    {
        while (table.Value.IsToWrite && Mine is { } mine)
        {
            table.Value.IsToWrite = false;
            await Write(MyGroup, mine);
        }
    }

    static Task<bool> Write(string path, RankingInfo row) =>
        Database.Update(path, new Dictionary<string, object?> { [$"{row.id}/score"] = row.score, [$"{row.id}/name"] = row.name });

    /// <summary>
    /// Changes the name that other players see. Returns false, and keeps the old name, if the new one couldn't be stored.
    /// </summary>
    public static async Task<bool> ChangeUserName(string name)
    {
        if (GetGroupIndex() != 0 && GetMyId() is { } me)
        {
            if (!await Database.Update(MyGroup, new Dictionary<string, object?> { [$"{me}/name"] = name })) return false;
            if (Mine is { } mine) Rows[me] = mine with { name = name };
        }
        FirebaseRanking.name.Value = name;
        return true;
    }

    public static void SetUserName(string name) => ChangeUserName(name).Forget();

    static void OnNetworkChanged(bool isReachable)
    {
        if (!isReachable || !StarLeagueManager.IsEnterRanking) return;
        if (!Initialized) CheckRanking().Forget();
        else WriteMine(); // the last write may have failed
    }

    /// <summary>Takes the player out of their group. They may join a new one afterwards.</summary>
    public static void ResetRankingIndex()
    {
        Leave();
        Preferences.Together(() =>
        {
            StarLeagueManager.InitRankingData();
            group.Value = 0;
            FindRanking();
        });
    }
}
