using System.Numerics;
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra;

/// <summary>The lobby's tab for teams: it shows the player's team, or ways to find one.</summary>
public sealed class TabMainPageTeam : BaseTab
{
    readonly SceneObject lockUI;
    readonly Label unLockText;
    readonly ListState state;
    readonly SoloUI solo;
    readonly MyTeamUI group;
    SceneObject? news;
    int timerListener;

    public TabMainPageTeam()
    {
        solo = new(Owner);
        group = new(Owner);
        state = Owner.ListState(14, 118, 612, 900);
        lockUI = Owner.Put(new("locked"), 0, 0, Canvas.Width, Canvas.Height);
        lockUI.Picture("img_team_popup", 92, 351, 456, 262);
        lockUI.Picture("icon_lock", 253, 529, 134, 134);
        unLockText = lockUI.Text("", 14, 684, 612, 56, 28, Tone.Ink);
        Owner.Header("TEAM");
    }

    public override TabType TabType => CustomTabType.Team;
    protected override AlarmPage AlarmPage => AlarmPage.TEAM;
    protected override bool CanShowAlarm => TeamManager.CanShowTutorial();

    bool IsInSight => ParentTabSwiper?.CurrentTab == this;

    static TeamDBController Controller => TeamDBController.Instance;

    // ---- Opening and closing ----

    public override void Initialize(TabSwiper parentTabSwiper)
    {
        base.Initialize(parentTabSwiper);
        solo.Reset();
        Prepare().Forget();
    }

    /// <summary>Draws the tab a frame later, so that the lobby opens without delay. The player sees another tab first.</summary>
    async Task Prepare()
    {
        await After.Frame();
        if (!Owner.IsLive) return;
        Redraw();
        await After.FrameIfBusy();
        if (!Owner.IsLive) return;
        UpdateNews();
        Refresh();
    }

    public override void Refresh()
    {
        if (!Controller.IsOpen) return;
        Controller.Connect();
        UpdateScore().Forget();
    }

    public override void OnWillLoad()
    {
        base.OnWillLoad();
        Redraw();
        Refresh();
    }

    public override Task<bool> OnDidLoad()
    {
        if (TeamManager.CanShowTutorial()) ShowJoinTutorial().Forget();
        ShowDecline();
        UpdateNews();
        return base.OnDidLoad();
    }

    /// <summary>Shows the tutorial for players who open this tab for the first time. The tab's own contents are hidden meanwhile.</summary>
    async Task ShowJoinTutorial()
    {
        var button = solo.JoinButton.WorldCenter;
        solo.Owner.Scale = group.Owner.Scale = default;
        await TeamJoinTutorialPopup.Open(button);
        solo.Owner.Scale = group.Owner.Scale = Vector2.One;
    }

    /// <summary>Sends the player's level before their data are loaded again: otherwise the service's older level would come back.</summary>
    static async Task UpdateScore()
    {
        await Controller.UpdateMyScoreAsync(Root.Data.PlayersLevelIndex, GoldenCupManager.GetCurrentRoundIndex());
        await Controller.UpdateMyInfoAsync();
    }

    protected override void OnEnabled()
    {
        Controller.OnMyDataValueChanged.AddListener(OnChangeMyData);
        Controller.OnMyChatValueChanged.AddListener(OnChangeChat);
        Controller.OnConnectionChanged.AddListener(OnChangeDBConnection);
        timerListener = TimerManager.AddListener(TimerType.TeamRequestHeartCooltime, TimerEventType.TimerEnd, (_, _) => UpdateNews());
    }

    protected override void OnDisabled()
    {
        Controller.OnMyDataValueChanged.RemoveListener(OnChangeMyData);
        Controller.OnMyChatValueChanged.RemoveListener(OnChangeChat);
        Controller.OnConnectionChanged.RemoveListener(OnChangeDBConnection);
        TimerManager.RemoveListener(timerListener);
    }

    // ---- Display ----

    /// <summary>Draws the tab anew. Does nothing before the tab is set up.</summary>
    void OnChangeDBConnection(bool isConnected)
    {
        if (ParentTabSwiper != null) Redraw();
    }

    void OnChangeChat(IReadOnlyList<ChatMessage> chats) => UpdateNews();

    void OnChangeMyData(User me, Team team)
    {
        Redraw();
        UpdateNews();
        if (IsInSight) CheckJoinTeam();
        ShowDecline();
    }

    /// <summary>Tells the player that a team has refused the request to join.</summary>
    void ShowDecline()
    {
        if (!Controller.IsDeclined || !IsInSight || PopupManager.CurrentPopup != null) return;
        Controller.IsDeclined = false;
        MessageBoxAnim.Show("Your request to join was declined.");
    }

    void Redraw()
    {
        bool isOpen = Controller.IsOpen, isConnected = GlobalNetworkChecker.IsReachable;
        lockUI.Active = !isOpen;
        unLockText.Say(Controller.GetTrovan.GetUnlockText());
        // Until the services have answered, a member of a team isn't offered other teams.
        bool isAwaited = !Controller.HasTeam && Controller.LostTeam == "" && Controller.GetTrovan.LastTeam != "";
        if (isOpen && !isConnected) state.Offline();
        else if (isOpen && isAwaited) state.LoadingThenOffline().Forget();
        else state.Hide();
        // A player who has left their team sees the list of teams. A player who was removed sees the tab that was used last.
        if (group.Owner.Active && !Controller.HasTeam && Controller.LostTeam == "") solo.SetTabUI(SoloUI.TabIndex.Join);
        solo.Owner.Active = isOpen && isConnected && !Controller.HasTeam && !isAwaited;
        group.Owner.Active = isOpen && isConnected && Controller.HasTeam;
        if (solo.Owner.Active) solo.Redraw();
        if (group.Owner.Active) group.Redraw();
    }

    /// <summary>Updates the red dot on the tab bar, whatever tab is open.</summary>
    void UpdateNews()
    {
        if (news == null && goAlarm?.Parent is { } button)
        {
            news = new("news") { Anchors = Anchors.At(1, 1), Offset = new(-25, -15) };
            button.Add(news);
            news.Add(new Badge()).SetBadgePath(TeamNews.Type, BadgeSize.Large, true, TeamNews.All);
        }
        TeamNews.Update(isSeen: IsInSight);
    }

    /// <summary>Logs the first time that the player is in a team that others have founded.</summary>
    static void CheckJoinTeam()
    {
        if (!Controller.HasTeam || Controller.MyRank == MemberRank.Leader || TeamManager.HasEverJoinTeam) return;
        TeamManager.AfterJoinTeam();
        TeamManager.HasEverJoinTeam = true;
    }
}
