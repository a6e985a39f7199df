using QarthPlatform.Trovan.Database;

namespace QarthPlatform.Trovan;

/// <summary>
/// The player's team, and everything that players can do with teams. New data are loaded when the services report a change.
/// </summary>
public sealed partial class TeamDBController
{
    /// <summary>The time after which data that couldn't be loaded are asked for again. Another request may load them earlier.</summary>
    const double RetrySeconds = 10;

    readonly QarthTeamServerConnector server;
    readonly QarthChatServerConnector chat;
    Task refreshing = Task.CompletedTask, changing = Task.CompletedTask;

    /// <summary>Whether the player's data have to be loaded, and whether that has worked the last time.</summary>
    bool isStale, isKnown;

    /// <summary>Whether the chat's earlier messages were asked for.</summary>
    bool hasLog;
    bool willRetry, isCreating;

    static TeamDBController() => PlayerState.Forgotten += () => Instance.Forget();

    public TeamDBController(Trovan host)
    {
        GetTrovan = host;
        server = new(host);
        chat = new(host);
        chat.Connected += OnConnected;
        chat.Disconnected += () => OnSocketDisconnectedAction.Call();
        chat.ChatMessageAdded += OnChatMessageAdded;
        chat.ChatMessageListUpdated += OnChatMessageListUpdated;
        chat.ChatMessageDeleted += OnChatMessageDeleted;
        chat.HeartCountRaised += OnHeartCountRaised;
        chat.HeartsReceived += OnHeartsReceived;
        chat.KickedRequested += OnKicked;
    }

    /// <summary>The instance that the game uses.</summary>
    public static TeamDBController Instance { get; } = new(new TeamManager());

    public Trovan GetTrovan { get; }

    /// <summary>The player's team, or Team.None.</summary>
    public Team TeamData { get; private set; } = Team.None;

    public User MyData => GetTrovan.GetUserData();

    /// <summary>Whether the team service has a name for the player.</summary>
    public bool IsMyUserExist => !string.IsNullOrWhiteSpace(MyData.Name);

    public bool IsOpen => GetTrovan.IsOpen;
    public bool HasTeam => TeamData.UId != "";
    public MemberRank MyRank => TeamData.RankOf(GetTrovan.MyUserId);

    /// <summary>Whether the services can be asked now.</summary>
    public bool IsTeamDBValid => GlobalNetworkChecker.IsReachable && GetTrovan.SessionKey != null;

    /// <summary>Closed teams that the player has asked to join, and that haven't answered yet.</summary>
    public IReadOnlyList<string> PendingTeamIds { get; private set; } = [];

    /// <summary>
    /// Whether a team can see the player's name: their own team, or one that they have asked to join. Until the service has told which
    /// teams these are, the last known ones count.
    /// </summary>
    public bool IsNameRead => HasTeam || PendingTeamIds.Count > 0
        || IsOpen && !isKnown && (GetTrovan.LastTeam != "" || GetTrovan.AskedTeams.Count > 0);

    public bool IsPendingTeamId(string teamId) => PendingTeamIds.Contains(teamId);

    /// <summary>Whether the player was refused by a team and hasn't been told yet.</summary>
    public bool IsDeclined { get; set; }

    /// <summary>The name of a team from which the player was removed, until they have been told or have joined another one.</summary>
    public string LostTeam { get; set; } = "";

    /// <summary>Raised when the player or the team has changed.</summary>
    public ThrottleAction<User, Team> OnMyDataValueChanged { get; } = new();

    /// <summary>Raised when the services can be reached, or can't any more.</summary>
    public ThrottleAction<bool> OnConnectionChanged { get; } = new(BurstSeconds);

    /// <summary>Called when the chat has connected, and when it has lost the connection. This game doesn't need them.</summary>
    public Action? OnSocketConnectedAction { get; set; }
    public Action? OnSocketDisconnectedAction { get; set; }

    // ---- Connecting and forgetting ----

    /// <summary>Connects to the chat as soon as the player is logged in.</summary>
    public void Connect() => chat.Connect();

    /// <summary>Forgets everything about the player.</summary>
    public void Forget()
    {
        chat.Disconnect();
        var host = GetTrovan;
        host.Level = host.Crown = host.HelpCount = 0;
        cachedTeamList = null;
        cachedTeamInfo = null;
        refreshing = changing = Task.CompletedTask;
        isStale = isKnown = willRetry = isCreating = false;
        LostTeam = "";
        IsDeclined = false;
        SetTeam(Team.None, MemberRank.None, []);
    }

    /// <summary>Forgets the player's last team, when they have left it or have been told that they aren't in it any more.</summary>
    public void ForgetLostTeam() => LostTeam = GetTrovan.LastTeam = "";

    void SetTeam(Team team, MemberRank rank, IReadOnlyList<string> pending)
    {
        if (team.UId != TeamData.UId)
        {
            if (HasTeam) chat.LeaveTeamChat(TeamData.UId).Forget();
            hasLog = IsChatKnown = false;
            chats.Clear();
            drafts.Clear();
            drafts.AddRange(GetTrovan.Unsent.Where(message => message.TeamId == team.UId)
                .Select(message => new ChatDraft(message) { IsLate = true }));
            OnMyChatValueChanged.ThrottleInvoke(Chats);
        }
        GetTrovan.MyTeamId = team.UId;
        GetTrovan.MyTeamName = team.Name;
        GetTrovan.Rank = rank;
        TeamData = team;
        PendingTeamIds = pending;
    }

    // ---- The player's data ----

    /// <summary>Loads the player's data and team. If that fails, it's tried again later.</summary>
    public Task UpdateMyInfoAsync()
    {
        isStale = true;
        return refreshing.IsCompleted ? refreshing = Refresh() : refreshing;
    }

    /// <summary>
    /// Loads the player's data, and waits until they show what the player has done. News from the team may make the game load them once
    /// more, which the player needn't wait for.
    /// </summary>
    async Task UpdateMyInfoAsync(Func<bool> isShown)
    {
        var update = UpdateMyInfoAsync();
        await After.Until(() => update.IsCompleted || isShown());
    }

    async Task Refresh()
    {
        while (isStale)
        {
            isStale = false;
            isKnown = IsTeamDBValid && await ReadMyInfo();
            if (!isKnown && !willRetry) Retry().Forget();
        }
    }

    async Task Retry()
    {
        willRetry = true;
        await After.RealSeconds(RetrySeconds);
        willRetry = false;
        if (!isKnown) await UpdateMyInfoAsync();
    }

    /// <summary>Loads the player's data and team. Returns false if a service didn't answer: then nothing is known about the team.</summary>
    async Task<bool> ReadMyInfo()
    {
        var before = changing;
        await before;
        var (error, me) = await server.GetMyTeamMemberInfo();
        if (error is not (DBErrorCode.None or DBErrorCode.NotExistUserID)) return false;
        var team = Team.None;
        if (me is { Rank: >= MemberRank.Member })
        {
            (error, team) = await server.GetTeamInfo(me.TeamId);
            if (error != DBErrorCode.None) return false;
        }
        // If the player has changed something since the request was sent, the answer is out of date.
        if (before != changing)
        {
            isStale = true;
            return isKnown;
        }
        if (me != null) (GetTrovan.MyUserName, GetTrovan.HelpCount) = (me.UserName, me.HelpCount);
        var pending = me?.Rank == MemberRank.Awaiting ? me.PendingTeamList : [];
        IsDeclined |= GetTrovan.AskedTeams.Except(pending).Any();
        GetTrovan.AskedTeams = pending;
        if (team.UId != "")
        {
            GetTrovan.LastTeam = team.Name;
            LostTeam = "";
            IsDeclined = false;
        }
        else LostTeam = GetTrovan.LastTeam;
        SetTeam(team, me?.Rank ?? MemberRank.None, pending);
        if (!isCreating) EndCreating(MyRank == MemberRank.Leader);
        KeepDrafts();
        EnterRooms().Forget();
        OnMyDataChanged();
        return true;
    }

    void OnMyDataChanged() => OnMyDataValueChanged.InvokeImmediately(MyData, TeamData);

    /// <summary>
    /// Waits for a request that changes the player's data or team. Until the request has ended, they aren't loaded: an older answer would
    /// undo the change.
    /// </summary>
    async Task<DBErrorCode> SendChange(Task<DBErrorCode> change)
    {
        changing = Task.WhenAll(changing, change);
        return await change;
    }

    void OnConnected()
    {
        if (GetTrovan.EnableHeartSystem) chat.CheckHeartMessage().Forget();
        hasLog = false;
        EnterRooms().Forget();
        UpdateMyInfoAsync().Forget();
        OnSocketConnectedAction.Call();
    }

    /// <summary>
    /// Joins the chat of the player's team, and the chats of teams that the player has asked to join: their answers arrive there.
    /// </summary>
    async Task EnterRooms()
    {
        if (!chat.IsConnected) return;
        foreach (string waiting in PendingTeamIds) await chat.EnterTeamChat(waiting);
        if (!HasTeam || hasLog) return;
        hasLog = true;
        string team = TeamData.UId;
        hasLog = await chat.EnterTeamChat(team) && await chat.RequestAllChatLog(team);
    }

    void OnKicked(string userId)
    {
        if (userId == GetTrovan.MyUserId) UpdateMyInfoAsync().Forget();
    }
}
