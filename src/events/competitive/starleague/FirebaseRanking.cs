using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// The groups of the star league, in the realtime database. The player is in one from the moment he first looks at the league until he has
/// seen how it ended.
/// </summary>
public static class FirebaseRanking
{
    /// <summary>The first group of a type has its number times this one; the others follow it.</summary>
    const int GROUP_INDEX = 100_000;

    const int MAX_GROUP_USERS = 45;

    const string RootPath = "new_starleague";

    /// <summary>The player's group in each ranking.</summary>
    internal static readonly Kept<int> group = new("NEW_RANKING_GROUP") { Of = GetRankingIndex };

    static readonly Kept<string> name = new("NEW_RANKING_NAME", "");

    /// <summary>The ranking that the player is in until he has seen how it ended; 0 without one.</summary>
    static readonly PerPlayer<int> joined = new(FindJoined);

    /// <summary>What others call somebody whose name is missing.</summary>
    const string Nameless = "unknown";

    static readonly PerPlayer<Table> table = new(static () => new());
    static readonly PerPlayer<Task?> check = new(), writing = new();

    static IDisposable? cachedGroup;

    static FirebaseRanking() => PlayerState.Forgotten += Leave;

    /// <summary>The player's group as it's known until he leaves it, and whether his own row is to be written.</summary>
    sealed class Table
    {
        public readonly Dictionary<string, RankingInfo> Rows = [];
        public string? Me;
        public bool IsToWrite;
    }

    /// <summary>Once, when the game starts.</summary>
    public static void Register()
    {
        UserNickNameManager.Add(UserNickNameManager.Keeper.StarLeague,
            new(static () => name.Value, ChangeUserName, IsRead: static () => AmIInTable));
        GlobalNetworkChecker.OnNetworkStateChanged += OnNetworkChanged;
    }

    // ---- The player's group ----

    static Dictionary<string, RankingInfo> Rows => table.Value.Rows;

    /// <summary>The players of his group, as they are now.</summary>
    public static IReadOnlyCollection<RankingInfo> rankingInfos => Rows.Values;

    /// <summary>What the league calls the player; null while his group isn't known.</summary>
    public static string? RankingId => table.Value.Me;

    /// <summary>Null until he's logged in.</summary>
    public static string? GetMyId() => KaironHelper.UserId;

    /// <summary>What others read in his row.</summary>
    public static string GetUserName() => UserNickNameManager.GetExistingName();

    /// <summary>The player's own row.</summary>
    public static RankingInfo? Mine => RankingId is { } me ? Rows.GetValueOrDefault(me) : null;

    public static bool AmIInTable => Mine != null;

    /// <summary>The ranking that the player is in, also after its end; else the present one.</summary>
    public static int GetRankingIndex() => joined.Value is var mine && mine != 0 ? mine : StarLeagueManager.GetRankingIndexByNow();

    static int FindJoined()
    {
        int now = StarLeagueManager.GetRankingIndexByNow();
        return group.Periods.FirstOrDefault(ranking => ranking == now || ranking < now && StarLeagueManager.IsToSettle(ranking));
    }

    /// <summary>Looks anew which ranking the player is in: time goes on, and a wrong clock may have been set right.</summary>
    internal static void FindRanking()
    {
        int found = FindJoined();
        if (found == joined.Value) return;
        Leave();
        joined.Value = found;
    }

    /// <summary>0 without one.</summary>
    public static int GetGroupIndex() => group.Value;

    /// <summary>Places in the database.</summary>
    public static string GetRankingReference(int ranking) => $"{RootPath}/{ranking}";
    public static string GetGroupReference(int ranking, int group) => $"{GetRankingReference(ranking)}/groups/{group}";

    static string MyGroup => GetGroupReference(GetRankingIndex(), GetGroupIndex());

    /// <summary>The player's group is known, and every change of it comes in.</summary>
    public static bool Initialized => cachedGroup != null;

    /// <summary>Brings the player into a group, or back into his.</summary>
    public static Task CheckRanking()
    {
        if (Initialized) return Task.CompletedTask;
        // Only one check runs at a time, so that the player never comes into two groups.
        return check.Value is { IsCompleted: false } running ? running : check.Value = Enter();
    }

    static async Task Enter()
    {
        int player = PlayerState.Version;
        if (!ServerTime.Instance.IsValidServerTime) await ServerTime.Instance.Fetch();
        bool isReady = ServerTime.Instance.IsValidServerTime && await KaironHelper.WaitReady() && player == PlayerState.Version;
        if (!isReady || GetMyId() is not { } me) return;
        StarLeagueManager.Update();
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

    /// <summary>Into the group that is being filled now.</summary>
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

    /// <summary>Raises the number of the group that is being filled. It never falls, even where others are faster.</summary>
    static void SetServerCurrentGroup(string path, int group) =>
        Database.Change<int?>(path, saved => saved >= group ? saved : group).Forget();

    /// <summary>Null where that can't be known now.</summary>
    static async Task<Dictionary<string, RankingInfo>?> GetGroup(int ranking, int group)
    {
        var (rows, trouble, reason) = await Database.Read<Dictionary<string, JToken>>(GetGroupReference(ranking, group));
        if (trouble == Trouble.None) return Read(rows).ToDictionary(row => row.id);
        Debugger.Info($"GetGroup IsFaulted: {reason}");
        return null;
    }

    /// <summary>Others can write whatever they like into their rows.</summary>
    static IEnumerable<RankingInfo> Read(Dictionary<string, JToken>? rows) =>
        from row in rows ?? []
        where row.Value is JObject
        select new RankingInfo(row.Key, row.Value["score"] is JValue { Value: long score } ? score : 0,
            row.Value["name"] is JValue { Value: string name } ? name : Nameless);

    /// <summary>Takes the group's rows, and from now on every change of them.</summary>
    internal static void Watch(string me, Dictionary<string, RankingInfo> rows)
    {
        Leave();
        table.Value.Me = me;
        Take(rows.Values);
        cachedGroup = Database.Listen<Dictionary<string, JToken>>(MyGroup, changed => Take(Read(changed)));
    }

    /// <summary>
    /// What the player has won on another computer is his here, too; what he has won here while the database couldn't be reached is told
    /// now.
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
        (cachedGroup, table.Value) = (null, new());
    }

    // ---- What the player tells ----

    /// <summary>The score that others see never falls.</summary>
    public static void WriteScore(int score)
    {
        if (Mine is not { } mine || score <= mine.score) return;
        Rows[mine.id] = mine with { score = score };
        WriteMine();
    }

    /// <summary>One write at a time, for two could overtake each other.</summary>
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

    /// <summary>False where it couldn't be stored, and then nothing has changed.</summary>
    public static async Task<bool> ChangeUserName(string name)
    {
        if (Mine is { } mine)
        {
            var row = mine with { name = name };
            if (!await Write(MyGroup, row)) return false;
            Rows[row.id] = row;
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

    /// <summary>The player leaves his group and may start in a new one.</summary>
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
