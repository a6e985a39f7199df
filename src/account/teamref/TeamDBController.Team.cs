using Newtonsoft.Json.Linq;

namespace QarthModule.TeamRef;

/// <summary>
/// The teams of an older service (see <see cref="Team"/>). This game's teams are in a service of their own, so this part only does
/// something if the player's entry names an older team.
/// </summary>
public static partial class TeamDBController
{
    const string HeartRequests = "team/send_heart", JoinRequests = "team/join_req", MayAskForHearts = "team/req_heart";

    static IDisposable? teamLine, chatLine;

    /// <summary>The ids of the team and the chat whose changes are followed.</summary>
    static string teamId = "", chatId = "";

    public static ITeamDelegate Delegate { get; set; } = new TeamDelegate();
    public static ITeamDataSource DataSource { get; set; } = new TeamDataSource();

    /// <summary>The player's team in its last known state, even after the player has left it.</summary>
    public static Team TeamData => known.Value.Team;

    /// <summary>The team's messages, the oldest first.</summary>
    public static IReadOnlyList<ChatMessage> Chats => known.Value.Chats;

    /// <summary>A cache of teams, filled by the game. If the player's own team is among them, it's kept up to date.</summary>
    public static List<Team> CachedTeams => known.Value.CachedTeams;
    public static List<Team> JoinableTeams => known.Value.JoinableTeams;

    public static ThrottleAction<IReadOnlyList<ChatMessage>> OnMyChatValueChanged { get; } = new(BurstSeconds);

    public static bool HasTeam => teamLine != null;
    public static bool NeedTutorial() => Delegate.NeedTutorial();

    /// <summary>
    /// Follows the changes of this team from now on, or as soon as the services can be reached. An empty id means no team.
    /// </summary>
    public static void SetMyTeamRef(string id)
    {
        if (id == teamId) return;
        SetMyTeamRefNull();
        if (id == "") return;
        teamId = id;
        teamLine = Database.Listen<Team>($"{GetTeamListRef()}/{id}", OnTeamInfoChanged, SetConnected);
    }

    /// <summary>Marks the player as connected. Only team members can see that.</summary>
    static void SetConnected() => CloudFunctions.Ask(new TeamProtocol.SetConnectedReq(KaironHelper.UserId!)).Forget();

    public static void SetMyTeamRefNull()
    {
        teamLine?.Dispose();
        teamLine = null;
        teamId = "";
        LeaveChat();
    }

    static void LeaveChat()
    {
        if (chatLine == null) return;
        chatLine.Dispose();
        chatLine = null;
        chatId = "";
        RemoveBadge((DataSource.GetSendHeartBadgeType(), HeartRequests));
        RemoveBadge((DataSource.GetRequestHeartBadgeType(), MayAskForHearts));
        BadgeManager.Instance.UpdateAllBadges();
    }

    static void OnTeamInfoChanged(Team? now)
    {
        if (now == null) return;
        known.Value.Team = now;
        foreach (var teams in (List<Team>[])[JoinableTeams, CachedTeams])
            if (teams.FindIndex(team => team.UId == now.UId) is >= 0 and var at) teams[at] = now;
        OnMyDataValueChanged.ThrottleInvoke(MyData, TeamData);
        if (now.ChatId == chatId) return;
        LeaveChat();
        known.Value.Chats = [];
        if (now.ChatId == "") return;
        chatId = now.ChatId;
        chatLine = Database.Listen<JObject>($"{GetChatListRef()}/{chatId}", OnTeamChatChanged);
        OfferHearts();
    }

    static void OnTeamChatChanged(JObject? messages)
    {
        var before = Chats.ToDictionary(message => message.UId);
        known.Value.Chats = [.. Rows<ChatMessage>.Read(messages).Values.Where(message => message.UId != "")
            .DistinctBy(message => message.UId).OrderBy(message => message.SendTime)];
        foreach (var message in Chats)
            if (!before.Remove(message.UId) && IsNews(message)) AddBadge(BadgeOf(message));
        foreach (var gone in before.Values) RemoveBadge(BadgeOf(gone));
        BadgeManager.Instance.UpdateAllBadges();
        OnMyChatValueChanged.ThrottleInvoke(Chats);
    }

    // ---- Red dots ----

    /// <summary>
    /// Whether a message adds a red dot: a team mate asks for a heart that the player hasn't sent, or somebody wants to join the team that
    /// the player leads.
    /// </summary>
    static bool IsNews(ChatMessage message) => message.Type switch
    {
        ChatType.HeartRequest => message.SenderId != MyData.UId && !message.Message.Split('|').Contains(MyData.UId),
        ChatType.JoinRequest => TeamData.Members.GetValueOrDefault(MyData.UId)?.IsLeader == true,
        _ => false,
    };

    static (BadgeType? Type, string Path) BadgeOf(ChatMessage message) => message.Type switch
    {
        ChatType.HeartRequest => (DataSource.GetSendHeartBadgeType(), $"{HeartRequests}/{message.UId}"),
        ChatType.JoinRequest => (DataSource.GetJoinRequestBadgeType(), $"{JoinRequests}/{message.UId}"),
        _ => default,
    };

    static void OfferHearts()
    {
        bool isWaiting = TimerManager.IsRunning(DataSource.GetTeamRequestHeartCooltimeTimerType());
        if (!HasTeam || isWaiting || !Delegate.IsAbleToRequestHeart()) return;
        AddBadge((DataSource.GetRequestHeartBadgeType(), MayAskForHearts));
        BadgeManager.Instance.UpdateAllBadges();
    }

    static void AddBadge((BadgeType? Type, string Path) badge)
    {
        if (badge.Type != null && !NeedTutorial()) BadgeManager.Instance.AddBadge(badge.Type, badge.Path);
    }

    static void RemoveBadge((BadgeType? Type, string Path) badge)
    {
        if (badge.Type != null) BadgeManager.Instance.RemoveBadge(badge.Type, badge.Path);
    }
}
