using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan.Kit;

/// <summary>
/// The team's chat, the newest message at the bottom, with a field for writing. Messages are only laid out when the player scrolls to them,
/// however long the chat is.
/// </summary>
sealed class TeamChatUI : Component, ILocalizationListener
{
    const int RequestHeartCoolTime = 240 * 60, MaxChatTextLength = 500, Page = 30;
    const float Top = 262, FieldTop = 908, HeartButtonHeight = 62, FocusSeconds = 0.5f, SendButtonRoom = 88;

    /// <summary>The share of the list, from 0 to 1, through which the player has to scroll before older messages are added.</summary>
    const float NearTheEnd = 0.8f;

    readonly TableView tableView;
    readonly SceneObject content = new("chat"), btnSend;
    readonly InputField chatInputField;
    readonly ListState state;
    readonly SceneObject requestHeartBtn, requestHeartDisabledBtn;

    /// <summary>The entries by their messages. A message that was changed is another object, so it gets a new entry.</summary>
    readonly Dictionary<ChatMessage, TeamChatEntry> known = new(ReferenceEqualityComparer.Instance);

    /// <summary>The messages that are shown, the newest first.</summary>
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
        chatInputField.Selected = _ => KzSoundHelper.Play("trovan_button_click");
        chatInputField.Changed = OnWritten;
        // The button also sends what is being composed, as a click ends the composition.
        chatInputField.Composed = text => btnSend!.Active = (chatInputField.Value + text).Trim() != "";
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
        wanted = Page;
        newest = null;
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

    // ---- Messages ----

    void OnChangeChat(IReadOnlyList<ChatMessage> chats) => UpdateChat();
    void OnChangeMyData(User me, Team team) => UpdateChat();

    /// <summary>Updates the chat, and scrolls to new messages.</summary>
    void UpdateChat()
    {
        // The field is emptied when the player has joined or left a team.
        if (team != Controller.TeamData.UId)
        {
            team = Controller.TeamData.UId;
            chatInputField.Value = "";
        }
        Collect();
        string? last = entries.FirstOrDefault()?.Message.UId;
        bool isFirst = newest == null, isNew = last != newest;
        newest = last;
        tableView.RefreshAll(resetPos: isFirst);
        if (isNew && !isFirst) tableView.FocusItem(0, 0, FocusSeconds);
        if (entries.Count > 0) state.Hide();
        else if (!Controller.IsTeamDBValid) state.Offline();
        else if (!Controller.IsChatKnown) state.LoadingThenOffline().Forget();
        else state.Empty("Nobody has said anything yet.\nSay hello!", "ic_chat");
        UpdateRequestHeartButton();
    }

    public void OnChangeLanguage(DeviceLanguage oldLanguage, DeviceLanguage newLanguage) => Rewrite();

    /// <summary>Updates the times of messages at midnight: "20:00" then becomes "1d ago".</summary>
    IEnumerator<Wait> WatchForMidnight()
    {
        for (int day = Period.Day();; day = Period.Day())
        {
            yield return Zephra.Engine.Wait.Seconds(1);
            if (day != Period.Day()) Rewrite();
        }
    }

    /// <summary>Builds all messages anew, as their sizes depend on the texts and times in them.</summary>
    void Rewrite()
    {
        known.Clear();
        UpdateChat();
    }

    /// <summary>Shows whether the player can ask for hearts. After a request, the player has to wait for some hours.</summary>
    void UpdateRequestHeartButton()
    {
        bool hasHearts = Controller.GetTrovan.EnableHeartSystem;
        bool isWaiting = hasHearts && TimerManager.IsRunning(TimerType.TeamRequestHeartCooltime);
        (requestHeartBtn.Active, requestHeartDisabledBtn.Active) = (hasHearts && !isWaiting, isWaiting);
    }

    /// <summary>Finds the messages to show, the newest first: the player's unsent ones, and as many others as the list needs.</summary>
    void Collect()
    {
        bool isLeader = Controller.MyRank >= MemberRank.CoLeader;
        List<TeamChatEntry> found = [];
        for (int i = Controller.Drafts.Count - 1; i >= 0; i--)
            found.Add(new(Controller.Drafts[i].Message, Controller, Controller.Drafts[i]));
        var chats = Controller.Chats;
        int at = chats.Count - 1;
        for (; at >= 0 && found.Count < wanted; at--)
            if (isLeader || chats[at].Type != ChatType.JoinRequest) found.Add(EntryOf(chats[at]));
        entries = found;
        hasMore = at >= 0;
        if (known.Count <= 2 * wanted + Page) return;
        known.Clear();
        foreach (var entry in found) known[entry.Message] = entry;
    }

    TeamChatEntry EntryOf(ChatMessage message) =>
        known.TryGetValue(message, out var entry) ? entry : known[message] = new(message, Controller);

    /// <summary>Adds older messages when the player has scrolled up far enough. Visible ones stay where they are.</summary>
    void ShowOlder()
    {
        if (!hasMore || tableView.Rate.Y < NearTheEnd) return;
        wanted += Page;
        Collect();
        tableView.RefreshAll();
    }

    // ---- What the player does ----

    void OnWritten(string text)
    {
        btnSend.Active = text.Trim() != "";
        if (text.Length == MaxChatTextLength) MessageBoxAnim.Show(new("The maximum number of characters is {0}!", MaxChatTextLength));
    }

    /// <summary>
    /// Sends the text from the field, and empties the field. A message that can't be sent now stays in the chat until it can.
    /// </summary>
    async Task OnChatFinished()
    {
        string text = chatInputField.Value.Trim();
        chatInputField.Value = "";
        Focus.Current = chatInputField; // the player may write on, also after a click on the button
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
                await Decline(message);
                break;
        }
    }

    /// <summary>Accepts a player who has asked to join. If the request has been taken back, it just disappears.</summary>
    static async Task Accept(ChatMessage request)
    {
        var error = await Wait(Controller.AcceptJoinRequestAsync(request));
        if (error == DBErrorCode.AlreadyHasJoinedTeam) MessageBoxAnim.Show("This user already joined another team.");
        else if (error is not (DBErrorCode.NotExistUserID or DBErrorCode.UserNotJoinTeam)) TeamToast.TellError(error);
    }

    /// <summary>Declines a player who has asked to join. If another leader has answered already, the request just disappears.</summary>
    static async Task Decline(ChatMessage request)
    {
        var error = await Wait(Controller.DeclineJoinRequestAsync(request));
        if (error != DBErrorCode.NotAwaitingUser && !TeamToast.TellError(error))
            TeamLogger.Send(TeamLogAction.Decline, request.SenderId, request.Sender);
    }

    static async Task<bool> Locked(Task<DBErrorCode> operation) => !TeamToast.TellError(await Wait(operation));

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
