using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan;

/// <summary>The team's chat, and the hearts that team mates give each other.</summary>
public sealed partial class TeamDBController
{
    /// <summary>The time for which changes are collected before they're shown together.</summary>
    const double BurstSeconds = 0.1;

    public const int HeartsForRequest = 5;

    readonly List<ChatMessage> chats = [];

    /// <summary>
    /// The player's messages that the team hasn't got yet. They're sent again until the team has them, even in a later run of the program.
    /// </summary>
    readonly List<ChatDraft> drafts = [];

    /// <summary>The team's messages, in the order in which they were sent.</summary>
    public IReadOnlyList<ChatMessage> Chats => chats;

    /// <summary>Whether the service has sent the team's messages.</summary>
    public bool IsChatKnown { get; private set; }

    public IReadOnlyList<ChatDraft> Drafts => drafts;

    public ThrottleAction<IReadOnlyList<ChatMessage>> OnMyChatValueChanged { get; } = new(BurstSeconds);

    // ---- Sending messages ----

    /// <summary>Sends a message to the team's chat. Even if this returns an error, the message is kept until the team has it.</summary>
    public Task<DBErrorCode> SendNormalChatMessageAsync(string message)
    {
        if (!HasTeam) return Task.FromResult(DBErrorCode.UserNotJoinTeam);
        var (me, name) = (GetTrovan.MyUserId, GetTrovan.MyUserName);
        var draft = new ChatDraft(new($"{me}-{Guid.NewGuid():N}", TeamData.UId, me, name, ChatType.Normal, message,
            ServerTimeManager.UtcNow));
        drafts.Add(draft);
        KeepDrafts();
        return Send(draft);
    }

    /// <summary>
    /// Sends messages in the order in which they were written: each waits for the one before. A message that the team hasn't got in time is
    /// shown as late, and sent again later. If it arrives twice, the service ignores the second one.
    /// </summary>
    async Task<DBErrorCode> Send(ChatDraft draft)
    {
        draft.IsUnderWay = true;
        OnMyChatValueChanged.ThrottleInvoke(Chats);
        bool isSent = false;
        for (double waited = 0; IsTeamDBValid && drafts.Contains(draft) && waited < Server.SlowAnswerSeconds; waited += Clock.FrameDelta)
        {
            bool isNext = drafts[0] == draft;
            if (!isNext && drafts[0].IsUnderWay) waited = 0;
            if (isSent || !isNext)
            {
                await After.Frame();
                continue;
            }
            isSent = await chat.SendChat(draft.Message);
            if (!isSent) break;
        }
        draft.IsUnderWay = false;
        if (draft.IsHeard) TeamLogHelper.SendTeamLog(TeamLogAction.Chat, TeamData);
        if (!drafts.Contains(draft)) return draft.IsHeard ? DBErrorCode.None : DBErrorCode.UserNotJoinTeam;
        draft.IsLate = true;
        OnMyChatValueChanged.ThrottleInvoke(Chats);
        SendLater(draft).Forget();
        return DBErrorCode.NoInternetConnection;
    }

    async Task SendLater(ChatDraft draft)
    {
        await After.RealSeconds(RetrySeconds);
        if (!draft.IsUnderWay && drafts.Contains(draft)) await Send(draft);
    }

    /// <summary>Sends all messages again that weren't confirmed in time.</summary>
    public void SendAgain()
    {
        foreach (var draft in drafts.ToArray())
        {
            draft.IsLate = false;
            if (!draft.IsUnderWay) Send(draft).Forget();
        }
        OnMyChatValueChanged.ThrottleInvoke(Chats);
    }

    /// <summary>Removes drafts that have reached the team.</summary>
    void Confirm(Predicate<ChatDraft> isIt)
    {
        foreach (var draft in drafts.FindAll(isIt))
        {
            draft.IsHeard = true;
            drafts.Remove(draft);
            KeepDrafts();
        }
    }

    /// <summary>
    /// Whether a message from the service is this draft. Some services replace the ids of messages: then the message can only be the first
    /// draft, as only one is sent at a time.
    /// </summary>
    bool IsOf(ChatDraft draft, ChatMessage heard) => draft.Message.UId == heard.UId
        || draft == drafts[0] && !heard.UId.StartsWith($"{heard.SenderId}-")
        && (draft.Message.SenderId, draft.Message.Message) == (heard.SenderId, heard.Message);

    void KeepDrafts() => GetTrovan.Unsent = [.. drafts.Select(draft => draft.Message)];

    /// <summary>Adds a message to the chat about something that the player has done.</summary>
    void Announce(string what) =>
        SendChatMessageAsync(TeamData.UId, GetTrovan.MyUserId, GetTrovan.MyUserName, ChatType.System, what).Forget();

    /// <summary>
    /// Sends a message under any player's name. If that fails, it isn't sent again. The game's own service accepts only the player's own
    /// normal messages, as it writes the notices about events in a team by itself.
    /// </summary>
    public async Task<DBErrorCode> SendChatMessageAsync(string teamId, string userId, string userName, ChatType chatType, string message) =>
        IsTeamDBValid && await chat.SendChat(new("", teamId, userId, userName, chatType, message, ServerTimeManager.UtcNow))
            ? DBErrorCode.None : DBErrorCode.NoInternetConnection;

    // ---- Receiving messages ----

    static bool IsShown(ChatMessage message) =>
        message.UId != "" && message.Type is not (ChatType.None or ChatType.Event or ChatType.Kicked);

    internal void OnChatMessageAdded(ChatMessage message)
    {
        // Somebody has joined, left or changed the team. It may be the player, whose request to join was accepted.
        if (message.Type is ChatType.System or ChatType.Event) UpdateMyInfoAsync().Forget();
        if (message.TeamId != TeamData.UId || !IsShown(message)) return;
        Confirm(draft => IsOf(draft, message));
        int known = chats.FindLastIndex(other => other.UId == message.UId);
        if (known >= 0) chats[known] = message;
        else chats.Add(message);
        OnMyChatValueChanged.ThrottleInvoke(Chats);
    }

    void OnChatMessageDeleted(string id)
    {
        chats.RemoveAll(message => message.UId == id);
        OnMyChatValueChanged.ThrottleInvoke(Chats);
    }

    /// <summary>
    /// Replaces the chat by the messages that the service has sent. Called when the player has joined the chat, or has connected again.
    /// </summary>
    internal void OnChatMessageListUpdated(IReadOnlyList<ChatMessage> messages)
    {
        if (messages.Any(message => message.TeamId != TeamData.UId)) return;
        IsChatKnown = true;
        chats.Clear();
        chats.AddRange(messages.Where(IsShown).OrderBy(message => message.SendTime));
        var heard = chats.Select(message => message.UId).ToHashSet();
        Confirm(draft => heard.Contains(draft.Message.UId));
        SendAgain();
        OnMyChatValueChanged.ThrottleInvoke(Chats);
    }

    // ---- Hearts ----

    /// <summary>Returns a member's request for hearts, or null if there's none.</summary>
    public ChatMessage? GetHeartMessage(string userId) =>
        chats.Find(message => message.Type == ChatType.HeartRequest && message.SenderId == userId);

    void DeleteHeartRequest(string userId)
    {
        if (GetHeartMessage(userId) is { } request) chat.DeleteChat(TeamData.UId, request.UId).Forget();
    }

    /// <summary>Asks the team for hearts. A new request replaces the player's last one.</summary>
    public async Task<DBErrorCode> RequestHeartAsync()
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        if (!HasTeam) return DBErrorCode.UserNotJoinTeam;
        DeleteHeartRequest(GetTrovan.MyUserId);
        if (!await chat.RequestHeart(TeamData.UId, GetTrovan.GetHeartRequestSystemMessage(GetTrovan.MyUserName)))
            return DBErrorCode.NoInternetConnection;
        TeamLogHelper.SendTeamLog(TeamLogAction.Ask_Lives, TeamData);
        GetTrovan.AfterRequestHeart();
        return DBErrorCode.None;
    }

    public async Task<DBErrorCode> SendHeartAsync(ChatMessage request)
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        if (!HasTeam) return DBErrorCode.UserNotJoinTeam;
        if (!await chat.SendHeart(TeamData.UId, request.SenderId)) return DBErrorCode.NoInternetConnection;
        GetTrovan.HelpCount++;
        SendChange(server.UpdateMetaData(GetTrovan.GetTeamMemberMetaData($"{GetTrovan.HelpCount}"))).Forget();
        TeamLogHelper.SendTeamLog(TeamLogAction.Help, TeamData);
        GetTrovan.AfterSendHeart();
        return DBErrorCode.None;
    }

    /// <summary>Adds a heart to a request. When all hearts have been sent, the request is removed.</summary>
    void OnHeartCountRaised(string requestUserId, string senderUserId)
    {
        int at = chats.FindIndex(message => message.Type == ChatType.HeartRequest && message.SenderId == requestUserId);
        if (at < 0) return;
        chats[at] = chats[at] with { HeartSenderIdList = [.. chats[at].HeartSenderIdList, senderUserId] };
        if (chats[at].HeartSenderIdList.Count >= HeartsForRequest) chats.RemoveAt(at);
        OnMyChatValueChanged.ThrottleInvoke(Chats);
    }

    void OnHeartsReceived(IReadOnlyList<Heart> hearts, bool haveWaited)
    {
        foreach (var heart in hearts)
        {
            GetTrovan.AfterReceiveHeart(heart.SenderName);
            GetTrovan.AfterReceiveHeart(heart);
        }
        if (haveWaited) chat.ConfirmHeartMessage().Forget();
    }
}
