using Newtonsoft.Json.Linq;
using static QarthModule.TeamRef.TeamProtocol;

namespace QarthModule.TeamRef;

/// <summary>
/// The player registry: finds the names of players by their ids, and tells others the player's name. While the game runs, it follows the
/// changes of the player's own entry, and of the team that this entry names.
/// </summary>
public static partial class TeamDBController
{
    /// <summary>The time without further changes after which the last change is passed on.</summary>
    const double BurstSeconds = 1;

    const double RetrySeconds = 10;

    public enum InitializeState { NotInitialized, Initializing, Initialized }

    /// <summary>The data that the registry has sent about the player and their team.</summary>
    sealed class Known
    {
        public readonly List<Team> CachedTeams = [], JoinableTeams = [];
        public InitializeState State;
        public Task Starting = Task.CompletedTask;
        public User Me = new();
        public Team Team = new();
        public IReadOnlyList<ChatMessage> Chats = [];
    }

    static readonly Kept<bool> isOldEventForgotten = new("CheckFirstInstallForStarRush_");

    static readonly PerPlayer<Known> known = new(() => new());

    static IDisposable? line;
    static int timerListenerKey = -1;

    static TeamDBController() => PlayerState.Forgotten += () =>
    {
        Clear();
        Start();
    };

    public static InitializeState InitState => known.Value.State;

    /// <summary>Whether the registry can be asked now.</summary>
    public static bool IsConnected => GlobalNetworkChecker.IsReachable && KaironHelper.IsReady;

    /// <summary>The player's entry, which is empty until the registry has answered.</summary>
    public static User MyData => known.Value.Me;

    public static ThrottleAction<User, Team> OnMyDataValueChanged { get; } = new(BurstSeconds);
    public static ThrottleAction<User> OnRewardsValueChanged { get; } = new(BurstSeconds);
    public static ThrottleAction<bool> OnConnectionChanged { get; } = new(BurstSeconds);

    // Paths in the database. Developers have paths of their own.
    public static string RootRefPath => CloudFunctions.TestDBName;
    public static string GetRootRef() => RootRefPath == "" ? "" : $"test_dbs/{RootRefPath}/";
    public static string GetUserListRef() => $"{GetRootRef()}user_list";
    public static string GetTeamListRef() => $"{GetRootRef()}team_list";
    public static string GetChatListRef() => $"{GetRootRef()}chat_list";

    static string MyPath => $"{GetUserListRef()}/{KaironHelper.UserId}";

    // ---- Start and connection ----

    /// <summary>Connects the registry with the player's name, the network and the log-in. Called at every start.</summary>
    public static void Register()
    {
        UserNickNameManager.Add(UserNickNameManager.Service.TeamDatabase, new(() => MyData.NameChangeCount > 0 ? MyData.Name : null,
            async name => await ChangeName(name) == DBErrorCode.None));
        GlobalNetworkChecker.OnNetworkStateChanged += NetworkStateChanged;
        KaironHelper.OnCompleteSocialLogin += (_, _) => Start(); // Start does nothing while the player changes accounts
    }

    /// <summary>Loads the player's entry after the log-in. If the services can't be reached now, it's loaded later.</summary>
    public static Task Initialize()
    {
        Start();
        return known.Value.Starting;
    }

    /// <summary>Uses another database, or a developer's path in it.</summary>
    public static async Task Initialize(string databaseUrl, string? rootRefPath)
    {
        CloudFunctions.SetTestDBName((rootRefPath ?? "").ToUpperInvariant());
        Database.Url = databaseUrl;
        if (await KaironHelper.WaitReady()) await Initialize();
    }

    /// <summary>Forgets everything about the player.</summary>
    public static void Clear()
    {
        line?.Dispose();
        TimerManager.RemoveListener(timerListenerKey);
        SetMyTeamRefNull();
        line = null;
        timerListenerKey = -1;
        known.Value = new();
    }

    static void NetworkStateChanged(bool isReachable)
    {
        OnConnectionChanged.ThrottleInvoke(isReachable);
        Start();
    }

    static void Start()
    {
        if (IsConnected && InitState == InitializeState.NotInitialized) known.Value.Starting = InitInternal();
    }

    /// <summary>
    /// Loads the player's entry, and follows its changes. A player who isn't in the registry yet is added with their current name.
    /// </summary>
    static async Task InitInternal()
    {
        var mine = known.Value;
        mine.State = InitializeState.Initializing;
        string me = KaironHelper.UserId!;
        var (error, entry) = await GetUser(me);
        if (error == DBErrorCode.NotExistUserID && await CreateUser(me, NewName()) == DBErrorCode.None)
            (error, entry) = await GetUser(me);
        if (mine != known.Value) return;
        mine.State = error == DBErrorCode.None ? InitializeState.Initialized : InitializeState.NotInitialized;
        if (error != DBErrorCode.None)
        {
            Retry(mine).Forget();
            return;
        }
        OnMyDataChanged(entry);
        line = Database.Listen<User>(MyPath, OnMyDataChanged);
        timerListenerKey = TimerManager.AddListener(DataSource.GetTeamRequestHeartCooltimeTimerType(), TimerEventType.TimerEnd,
            (_, _) => OfferHearts());
        ForgetOldEvent().Forget();
    }

    static string NewName() => UserNickNameManager.IsDefaultName() ? DataSource.DefaultUserName : UserNickNameManager.GetExistingName();

    static async Task Retry(Known mine)
    {
        await After.RealSeconds(RetrySeconds);
        if (mine == known.Value) Start();
    }

    /// <summary>Deletes the data of an event that no longer exists from the player's entry. This is done only once.</summary>
    static async Task ForgetOldEvent()
    {
        var isForgotten = isOldEventForgotten[RootRefPath];
        if (isForgotten.Value) return;
        isForgotten.Value = true;
        await Database.Write($"{MyPath}/rush_table_id", null);
    }

    /// <summary>Takes over the player's changed entry. Changes of values that <see cref="User"/> doesn't have are ignored.</summary>
    static void OnMyDataChanged(User? now)
    {
        if (now == null || Json.Compact.Write(now) == Json.Compact.Write(MyData)) return;
        known.Value.Me = now;
        SetMyTeamRef(MyData.TeamId);
        OnMyDataValueChanged.ThrottleInvoke(MyData, TeamData);
        if (MyData.Rewards.Count > 0) OnRewardsValueChanged.ThrottleInvoke(MyData);
    }

    // ---- Players ----

    public static async Task<DBResult<User>> GetUser(string id)
    {
        if (!IsConnected) return new(DBErrorCode.NoInternetConnection, new());
        if (id == MyData.UId) return new(MyData);
        var answer = await CloudFunctions.Ask(new GetUserReq(id));
        return answer.IsGood ? new(new User(answer.Value)) : new(answer.ToDBErrorCode(), new());
    }

    /// <summary>Returns a name for each id. It's null if the id isn't known.</summary>
    public static async Task<string?[]> GetUsers(IReadOnlyCollection<string> ids)
    {
        var users = ids.Count > 0 ? (await CloudFunctions.Ask(new GetUsersReq([.. ids]))).Value?.Users ?? [] : [];
        return [.. ids.Select((_, i) => i < users.Length ? users[i].Name : null)];
    }

    public static async Task<DBErrorCode> CreateUser(string id, string name) =>
        IsConnected ? (await CloudFunctions.Ask(new CreateUserReq(id, name))).ToDBErrorCode() : DBErrorCode.NoInternetConnection;

    /// <summary>For developers: adds a made-up player to compete with.</summary>
    public static async Task<DBResult<User>> CreateDummyUser(string id, string name)
    {
        var error = await CreateUser(id, name);
        return new(error, error == DBErrorCode.None ? new(name, id) : new());
    }

    /// <summary>Changes the name in the player's entry and in the team's list of members.</summary>
    public static async Task<DBErrorCode> ChangeName(string name)
    {
        if (!IsConnected) return DBErrorCode.NoInternetConnection;
        string me = KaironHelper.UserId!;
        var changed = await Database.Change<JObject>(MyPath, entry =>
        {
            entry ??= new() { ["uid"] = me };
            (entry["name"], entry["name_change_count"]) = (name, ((int?)entry["name_change_count"] ?? 0) + 1);
            return entry;
        });
        if (!changed.IsGood) return changed.Trouble == Trouble.Refused ? DBErrorCode.TransactionFail : DBErrorCode.NoInternetConnection;
        OnMyDataChanged(Json.Compact.Read<User>(changed.Value));
        if (MyData.TeamId != "")
            await Database.Change<string>($"{GetTeamListRef()}/{MyData.TeamId}/members/{me}/user_name",
                oldName => oldName == null ? null : name);
        return DBErrorCode.None;
    }
}
