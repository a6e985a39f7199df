using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan.Kit;

/// <summary>
/// What the team says, the newest at the bottom, and a field to join in. However long the chat is, only what has been looked at is laid
/// out.
/// </summary>
sealed class TeamChatUI : Component, ILocalizationListener
{
    const int RequestHeartCoolTime = 240 * 60, MaxChatTextLength = 500, Page = 30;
    const float Top = 262, FieldTop = 908, HeartButtonHeight = 62, FocusSeconds = 0.5f, SendButtonRoom = 88;

    /// <summary>So near to the oldest one shown, older ones follow.</summary>
    const float NearTheEnd = 0.8f;

    readonly TableView tableView;
    readonly SceneObject content = new("chat"), btnSend;
    readonly InputField chatInputField;
    readonly ListState state;
    readonly SceneObject requestHeartBtn, requestHeartDisabledBtn;

    /// <summary>By their messages. Changed ones are new ones.</summary>
    readonly Dictionary<ChatMessage, TeamChatEntry> known = new(ReferenceEqualityComparer.Instance);

    /// <summary>The newest first.</summary>
    List<TeamChatEntry> entries = [];
    string? newest;
    string team = "";
    int wanted = Page;
    bool hasMore;

    public TeamChatUI(SceneObject on)
    {
        on.Put(new("chat") { this }, 0, 0, Canvas.Width, Canvas.Height);
        tableView = new(content) { Align = TableView.ItemAlign.RightOrBottom };
        tableView.OnGetTotalCellItemCount += () => entries.Count;
        tableView.OnGetCellItemSize += i => new(TeamChatEntry.Width, entries[i].Height + TeamChatEntry.Gap);
        tableView.OnGetCellItem += i =>
        {
            var cell = entries[i].Build((entry, isYes) => Answer(entry, isYes).Forget());
            content.Add(cell);
            return cell;
        };
        tableView.OnScrolling += _ => ShowOlder();
        float bottom = Controller.GetTrovan.EnableHeartSystem ? FieldTop - HeartButtonHeight - 14 : FieldTop;
        Owner.Put(new("list") { tableView, new Clip(), content }, 14, Top, TeamChatEntry.Width, bottom - Top);
        state = Owner.ListState(14, 276, TeamChatEntry.Width, FieldTop - 276);

        Owner.Put(new("band") { new HeaderBand(isAlone: false) }, 0, FieldTop, Canvas.Width, 134).Scale = new(1, -1);
        chatInputField = Owner.Field("chatInputField", "Write to your team", 14, 924, 612, 68, 22);
        chatInputField.Limit = MaxChatTextLength;
        chatInputField.Padding = chatInputField.Padding with { Right = SendButtonRoom };
        chatInputField.Selected = static _ => KzSoundHelper.Play("trovan_button_click");
        chatInputField.Changed = OnWritten;
        chatInputField.Submitted = _ => OnChatFinished().Forget();
        btnSend = Owner.Button("btnSend", "", 548, 927, 74, 62, 22, Tone.Leaf, _ => OnChatFinished().Forget()).Owner;
        btnSend.Picture("ic_send", 19, 9, 36, 36);
        btnSend.Active = false;
        requestHeartBtn = HeartButton("requestHeartBtn", Tone.Pink, () => OnClickRequestHeart().Forget());
        requestHeartDisabledBtn = HeartButton("requestHeartDisabledBtn", Tone.Mute, OnClickDisabledAskLives);
        var disabledTimer = requestHeartDisabledBtn.All<Label>().Single();
        disabledTimer.Owner.Add(new TimerTextUpdater(disabledTimer, TimerType.TeamRequestHeartCooltime, TimerFormat.Default,
            UpdateRequestHeartButton));
    }

    SceneObject HeartButton(string name, Tone tone, Action tapped) =>
        Owner.Button(name, "Ask for hearts", 396, FieldTop - HeartButtonHeight - 8, 230, HeartButtonHeight, 22, tone, _ => tapped(),
            "ic_heart").Owner;

    static TeamDBController Controller => TeamDBController.Instance;

    protected override void OnEnabled()
    {
        Controller.OnMyChatValueChanged.AddListener(OnChangeChat);
        Controller.OnMyDataValueChanged.AddListener(OnChangeMyData);
        LocalizationHelper.AddListener(this);
        (wanted, newest) = (Page, null);
        UpdateChat();
        Run(WatchForMidnight());
    }

    protected override void OnDisabled()
    {
        Controller.OnMyChatValueChanged.RemoveListener(OnChangeChat);
        Controller.OnMyDataValueChanged.RemoveListener(OnChangeMyData);
        LocalizationHelper.RemoveListener(this);
        known.Clear();
    }

    // ---- What is said ----

    void OnChangeChat(IReadOnlyList<ChatMessage> chats) => UpdateChat();
    void OnChangeMyData(User me, Team team) => UpdateChat();

    /// <summary>Brings whatever is new into view.</summary>
    void UpdateChat()
    {
        // A message begun for one team isn't meant for the next.
        if (team != Controller.TeamData.UId) (team, chatInputField.Value) = (Controller.TeamData.UId, "");
        Collect();
        string? last = entries.FirstOrDefault()?.Message.UId;
        bool isFirst = newest == null, isNew = last != newest;
        newest = last;
        tableView.RefreshAll(resetPos: isFirst);
        if (isNew && !isFirst) tableView.FocusItem(0, 0, FocusSeconds);
        if (entries.Count > 0) state.Hide();
        else if (!Controller.IsTeamDBValid) state.Offline();
        else state.Empty("Nobody has said anything yet.\nSay hello!");
        UpdateRequestHeartButton();
    }

    public void OnChangeLanguage(DeviceLanguage oldLanguage, DeviceLanguage newLanguage) => Rewrite();

    /// <summary>From then on, what was said at 20:00 was said a day ago.</summary>
    IEnumerator<Wait> WatchForMidnight()
    {
        for (int day = Period.Day();; day = Period.Day())
        {
            yield return Zephra.Engine.Wait.Seconds(1);
            if (day != Period.Day()) Rewrite();
        }
    }

    /// <summary>Bubbles are as wide as what they say, and their times are words.</summary>
    void Rewrite()
    {
        known.Clear();
        UpdateChat();
    }

    /// <summary>A player who has just asked for hearts waits for a while.</summary>
    void UpdateRequestHeartButton()
    {
        bool hasHearts = Controller.GetTrovan.EnableHeartSystem;
        bool isWaiting = hasHearts && TimerManager.IsRunning(TimerType.TeamRequestHeartCooltime);
        (requestHeartBtn.Active, requestHeartDisabledBtn.Active) = (hasHearts && !isWaiting, isWaiting);
    }

    void Collect()
    {
        bool isLeader = Controller.MyRank >= MemberRank.CoLeader;
        var found = new List<TeamChatEntry>();
        for (int i = Controller.Drafts.Count - 1; i >= 0; i--)
            found.Add(new(Controller.Drafts[i].Message, Controller, Controller.Drafts[i]));
        var chats = Controller.Chats;
        int at = chats.Count - 1;
        for (; at >= 0 && found.Count < wanted; at--)
            if (isLeader || chats[at].Type != ChatType.JoinRequest) found.Add(EntryOf(chats[at]));
        (entries, hasMore) = (found, at >= 0);
        if (known.Count <= 2 * wanted + Page) return;
        known.Clear();
        foreach (var entry in found) known[entry.Message] = entry;
    }

    TeamChatEntry EntryOf(ChatMessage message) =>
        known.TryGetValue(message, out var entry) ? entry : known[message] = new(message, Controller);

    /// <summary>Those in view stay where they are.</summary>
    void ShowOlder()
    {
        if (!hasMore || tableView.Rate.Y < NearTheEnd) return;
        wanted += Page;
        Collect();
        tableView.RefreshAll();
    }

    // ---- What the player says ----

    void OnWritten(string text)
    {
        btnSend.Active = text.Trim() != "";
        if (text.Length == MaxChatTextLength) MessageBoxAnim.Show(new("The maximum number of characters is {0}!", MaxChatTextLength));
    }

    /// <summary>The text leaves the field for the chat, where it waits if it has to.</summary>
    async Task OnChatFinished()
    {
        string text = chatInputField.Value.Trim();
        chatInputField.Value = "";
        if (BadWordFilter.IsContainBadWord(text))
        {
            MessageBoxAnim.Show("Your message is inappropriate.");
            return;
        }
        if (text != "" && await Controller.SendNormalChatMessageAsync(text) == DBErrorCode.None) TeamLogger.Send(TeamLogAction.Chat);
    }

    async Task Answer(TeamChatEntry entry, bool isYes)
    {
        if (ScreenMultiLock.IsLock) return;
        KzSoundHelper.Play("trovan_button_click");
        var message = entry.Message;
        switch (message.Type)
        {
            case ChatType.Normal:
                Controller.SendAgain();
                break;
            case ChatType.HeartRequest when !isYes:
                MessageBoxAnim.Show("You already helped this clan member.");
                break;
            case ChatType.HeartRequest:
                await Locked(Controller.SendHeartAsync(message));
                break;
            case ChatType.JoinRequest when isYes:
                await Accept(message);
                break;
            case ChatType.JoinRequest:
                if (await Locked(Controller.DeclineJoinRequestAsync(message)))
                    TeamLogger.Send(TeamLogAction.Decline, message.SenderId, message.Sender);
                break;
        }
    }

    /// <summary>A request that its player has taken back just goes.</summary>
    static async Task Accept(ChatMessage request)
    {
        var error = await Wait(Controller.AcceptJoinRequestAsync(request));
        if (error == DBErrorCode.AlreadyHasJoinedTeam) MessageBoxAnim.Show("This user already joined another team.");
        else if (error is not (DBErrorCode.NotExistUserID or DBErrorCode.UserNotJoinTeam)) TeamToast.IsGood(error);
    }

    static async Task<bool> Locked(Task<DBErrorCode> operation) => TeamToast.IsGood(await Wait(operation));

    static async Task<DBErrorCode> Wait(Task<DBErrorCode> operation)
    {
        using (ScreenMultiLock.Lock("Loading...")) return await operation;
    }

    async Task OnClickRequestHeart()
    {
        KzSoundHelper.Play("trovan_button_click");
        if (!Controller.GetTrovan.BeforeRequestHeart(out string failMessage))
        {
            if (failMessage != "") MessageBoxAnim.Show(failMessage);
            return;
        }
        if (await Locked(Controller.RequestHeartAsync()))
            TimerManager.AddTimerSecond(TimerType.TeamRequestHeartCooltime, RequestHeartCoolTime);
        UpdateRequestHeartButton();
    }

    static void OnClickDisabledAskLives()
    {
        KzSoundHelper.Play("trovan_button_click");
        MessageBoxAnim.Show("You have to wait until\nyou can request lives.");
    }
}
