using QarthPlatform.Trovan.Database;

namespace QarthPlatform.Trovan;

/// <summary>
/// The player's team as the game knows it, and all that he can do with teams. It follows the services by itself: what others do is here as
/// soon as they have done it.
/// </summary>
public sealed partial class TeamDBController
{
    /// <summary>In seconds. What couldn't be read is asked for again, unless something else has led to it before.</summary>
    const double RetryInterval = 10;

    readonly QarthTeamServerConnector server;
    readonly QarthChatServerConnector chat;
    Task refreshing = Task.CompletedTask, telling = Task.CompletedTask;
    bool isStale, isKnown, willRetry, hasLog, isCreating;

    static TeamDBController() => PlayerState.Forgotten += static () => Instance.Forget();

    public TeamDBController(Trovan host)
    {
        (GetTrovan, server, chat) = (host, new(host), new(host));
        chat.Connected += OnConnected;
        chat.Disconnected += () => OnSocketDisconnectedAction.Call();
        chat.ChatMessageAdded += OnChatMessageAdded;
        chat.ChatMessageListUpdated += OnChatMessageListUpdated;
        chat.ChatMessageDeleted += OnChatMessageDeleted;
        chat.HeartCountRaised += OnHeartCountRaised;
        chat.HeartsReceived += OnHeartsReceived;
        chat.KickedRequested += OnKicked;
    }

    /// <summary>The one that the game uses.</summary>
    public static TeamDBController Instance { get; } = new(new TeamManager());

    public Trovan GetTrovan { get; }

    /// <summary>The player's team; none where he has none.</summary>
    public Team TeamData { get; private set; } = Team.None;

    public User MyData => GetTrovan.GetUserData();

    /// <summary>The team service has a name for the player.</summary>
    public bool IsMyUserExist => !string.IsNullOrWhiteSpace(MyData.Name);

    public bool IsOpen => GetTrovan.IsOpen;
    public bool HasTeam => TeamData.UId != "";
    public MemberRank MyRank => TeamData.RankOf(GetTrovan.MyUserId);

    /// <summary>The services can be asked.</summary>
    public bool IsTeamDBValid => GlobalNetworkChecker.IsReachable && GetTrovan.SessionKey != null;

    /// <summary>Closed teams that haven't answered yet.</summary>
    public IReadOnlyList<string> PendingTeamIds { get; private set; } = [];

    /// <summary>By a team, or one that he has asked to join, or maybe so.</summary>
    public bool IsNameRead => IsOpen && !isKnown || HasTeam || PendingTeamIds.Count > 0;

    public bool IsPendingTeamId(string teamId) => PendingTeamIds.Contains(teamId);

    /// <summary>A team has said no, and the player doesn't know yet.</summary>
    public bool IsDeclined { get; set; }

    /// <summary>
    /// The name of the team that the player isn't in any more though he hasn't left it, until he has been told or has another one.
    /// </summary>
    public string LostTeam { get; set; } = "";

    /// <summary>The player or his team has changed.</summary>
    public ThrottleAction<User, Team> OnMyDataValueChanged { get; } = new();

    /// <summary>Whether the services can be reached has changed.</summary>
    public ThrottleAction<bool> OnConnectionChanged { get; } = new(BurstSeconds);

    /// <summary>For a game that does something more when the line to the chat has opened or broken.</summary>
    public Action? OnSocketConnectedAction { get; set; }
    public Action? OnSocketDisconnectedAction { get; set; }

    // ---- Coming and going ----

    /// <summary>The line to the chat opens as soon as the player is logged in.</summary>
    public void Connect() => chat.Connect();

    /// <summary>Forgets everything about the player.</summary>
    public void Forget()
    {
        chat.Disconnect();
        var host = GetTrovan;
        (host.Level, host.Crown, host.HelpCount) = (0, 0, 0);
        (cachedTeamList, cachedTeamInfo) = (null, null);
        (refreshing, telling) = (Task.CompletedTask, Task.CompletedTask);
        (isStale, isKnown, willRetry, isCreating) = (false, false, false, false);
        (LostTeam, IsDeclined) = ("", false);
        SetTeam(Team.None, MemberRank.None, []);
    }

    /// <summary>The player knows that he isn't in his last team any more.</summary>
    public void ForgetLostTeam() => LostTeam = GetTrovan.LastTeam = "";

    void SetTeam(Team team, MemberRank rank, IReadOnlyList<string> pending)
    {
        if (team.UId != TeamData.UId)
        {
            if (HasTeam) chat.LeaveTeamChat(TeamData.UId).Forget();
            hasLog = false;
            chats.Clear();
            drafts.Clear();
            drafts.AddRange(GetTrovan.Unsent.Where(message => message.TeamId == team.UId)
                .Select(message => new ChatDraft(message) { IsLate = true }));
            OnMyChatValueChanged.ThrottleInvoke(Chats);
        }
        (GetTrovan.MyTeamId, GetTrovan.MyTeamName, GetTrovan.Rank, TeamData, PendingTeamIds) = (team.UId, team.Name, rank, team, pending);
    }

    // ---- What the services know of the player ----

    /// <summary>Ends when the game knows everything that the services knew of the player when it was called.</summary>
    public Task UpdateMyInfoAsync()
    {
        isStale = true;
        return refreshing.IsCompleted ? refreshing = Refresh() : refreshing;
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
        await After.RealSeconds(RetryInterval);
        willRetry = false;
        if (!isKnown) await UpdateMyInfoAsync();
    }

    /// <summary>False where a service didn't answer: that says nothing about the player's team.</summary>
    async Task<bool> ReadMyInfo()
    {
        var told = telling;
        await told;
        var (error, me) = await server.GetMyTeamMemberInfo();
        if (error is not (DBErrorCode.None or DBErrorCode.NotExistUserID)) return false;
        var team = Team.None;
        if (me is { Rank: >= MemberRank.Member })
        {
            (error, team) = await server.GetTeamInfo(me.TeamId);
            if (error != DBErrorCode.None) return false;
        }
        // The player has told the services something else since they were asked, so their answer is old.
        if (told != telling) isStale = true;
        else if (me != null) (GetTrovan.MyUserName, GetTrovan.HelpCount) = (me.UserName, me.HelpCount);
        var pending = me?.Rank == MemberRank.Awaiting ? me.PendingTeamList : [];
        IsDeclined |= GetTrovan.AskedTeams.Except(pending).Any();
        GetTrovan.AskedTeams = pending;
        if (team.UId != "") (GetTrovan.LastTeam, LostTeam, IsDeclined) = (team.Name, "", false);
        else LostTeam = GetTrovan.LastTeam;
        SetTeam(team, me?.Rank ?? MemberRank.None, pending);
        if (!isCreating) EndCreating(MyRank == MemberRank.Leader);
        KeepDrafts();
        EnterRooms().Forget();
        OnMyDataChanged();
        return true;
    }

    void OnMyDataChanged() => OnMyDataValueChanged.InvokeImmediately(MyData, TeamData);

    /// <summary>Tells the services something new about the player.</summary>
    async Task<DBErrorCode> Tell(Task<DBErrorCode> word)
    {
        telling = Task.WhenAll(telling, word);
        return await word;
    }

    void OnConnected()
    {
        if (GetTrovan.EnableHeartSystem) chat.CheckHeartMessage().Forget();
        hasLog = false;
        EnterRooms().Forget();
        UpdateMyInfoAsync().Forget();
        OnSocketConnectedAction.Call();
    }

    /// <summary>The chats of teams that the player has asked to join are entered too: their answer comes there.</summary>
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
