using System.Numerics;
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra;

/// Teams: to find one, or the player's own.
public sealed class TabMainPageTeam : BaseTab
{
    readonly SceneObject lockUI;
    readonly Label unLockText;
    readonly ListState noConnection;
    readonly SoloUI solo;
    readonly MyTeamUI group;
    Label? joinRequestCountText;

    public TabMainPageTeam()
    {
        solo = new(Owner);
        group = new(Owner);
        noConnection = Owner.ListState(14, 118, 612, 900);
        lockUI = Owner.Put(new("locked"), 0, 0, Canvas.Width, Canvas.Height);
        lockUI.Picture("img_team_popup", 92, 351, 456, 262);
        lockUI.Picture("icon_lock", 253, 529, 134, 134);
        unLockText = lockUI.Text("", 14, 684, 612, 56, 28, Tone.Ink);
        Owner.Header("TEAM");
    }

    public override TabType TabType => CustomTabType.Team;
    protected override AlarmPage AlarmPage => AlarmPage.TEAM;
    protected override bool CanShowAlarm => TeamManager.CanShowTutorial();

    static TeamDBController Controller => TeamDBController.Instance;

    // ---- Coming and going ----

    public override void Initialize(TabSwiper parentTabSwiper)
    {
        base.Initialize(parentTabSwiper);
        if (Controller.IsOpen) Controller.Connect();
        solo.Reset();
        Redraw();
        SetJoinRequestCountBadge();
        Refresh();
    }

    public override void Refresh()
    {
        if (Controller.IsOpen) UpdateScore().Forget();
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
        TellDecline();
        return base.OnDidLoad();
    }

    /// Nothing else is to be seen meanwhile.
    async Task ShowJoinTutorial()
    {
        solo.Owner.Scale = default;
        await TeamJoinTutorialPopup.Open();
        solo.Owner.Scale = Vector2.One;
    }

    /// In this order, else the service's older level would come back.
    static async Task UpdateScore()
    {
        await Controller.UpdateMyScoreAsync(Root.Data.PlayersLevelIndex, GoldenCupManager.GetCurrentRoundIndex());
        await Controller.UpdateMyInfoAsync();
    }

    protected override void OnEnabled()
    {
        Controller.OnMyDataValueChanged += OnChangeMyData;
        Controller.OnMyChatValueChanged.OnEventAction += SetJoinRequestCountBadge;
        GlobalNetworkChecker.OnNetworkStateChanged += OnChangeDBConnection;
    }

    protected override void OnDisabled()
    {
        Controller.OnMyDataValueChanged -= OnChangeMyData;
        Controller.OnMyChatValueChanged.OnEventAction -= SetJoinRequestCountBadge;
        GlobalNetworkChecker.OnNetworkStateChanged -= OnChangeDBConnection;
    }

    // ---- What is shown ----

    void OnChangeDBConnection(bool isConnected) => Redraw();

    void OnChangeMyData()
    {
        Redraw();
        SetJoinRequestCountBadge();
        CheckJoinTeam();
        TellDecline();
    }

    /// Who asked to join a team, and waits, hears that he needn't.
    void TellDecline()
    {
        if (!Controller.IsDeclined || ParentTabSwiper?.CurrentTab != this || PopupManager.CurrentPopup != null) return;
        Controller.IsDeclined = false;
        MessageBoxAnim.Show("Your request to join was declined.");
    }

    void Redraw()
    {
        bool isOpen = Controller.IsOpen, isConnected = GlobalNetworkChecker.IsReachable;
        lockUI.Active = !isOpen;
        unLockText.Say(Controller.GetTrovan.GetUnlockText());
        if (isOpen && !isConnected) noConnection.Offline();
        else noConnection.Hide();
        if (group.Owner.Active && !Controller.HasTeam) solo.SetTabUI(SoloUI.TabIndex.Join); // whoever has left one looks for another
        solo.Owner.Active = isOpen && isConnected && !Controller.HasTeam;
        group.Owner.Active = isOpen && isConnected && Controller.HasTeam;
        if (solo.Owner.Active) solo.Redraw();
        if (group.Owner.Active) group.Redraw();
    }

    /// Tells leaders, wherever they are in the lobby, how many knock.
    void SetJoinRequestCountBadge()
    {
        int count = Controller.MyRank >= MemberRank.CoLeader ? Controller.Chats.Count(message => message.Type == ChatType.JoinRequest) : 0;
        if (joinRequestCountText == null)
        {
            if (goAlarm?.Parent is not { } button) return;
            var badge = button.Picture("ui_badge", 0, 0, 33, 33).Owner;
            (badge.Anchors, badge.Offset) = (Anchors.At(1, 1), new(-30, -20));
            joinRequestCountText = badge.Text("", 2, 0, 29, 30, 17, Tone.Vermilion);
        }
        joinRequestCountText.Owner.Parent!.Active = count > 0;
        joinRequestCountText.Text = $"{count}";
    }

    /// The first time in a team that others have founded.
    static void CheckJoinTeam()
    {
        if (!Controller.HasTeam || Controller.MyRank == MemberRank.Leader || TeamManager.HasEverJoinTeam) return;
        TeamManager.AfterJoinTeam();
        TeamManager.HasEverJoinTeam = true;
        MirraneHelper.UploadClientData("teamdata");
    }
}
