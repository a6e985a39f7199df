/*
 * Loads a team by its id, shows it with its sorted members, and returns what the player did about
 * joining or leaving. `Open` fetches the team before the popup exists, then `Fill` passes it to
 * `Show`, which sets all texts, buttons and positions. While the popup is enabled, `Follow` calls
 * `Show` again when the player's data changes, so `Show` must be able to run repeatedly.
 * `teamInfo` and `members` hold what is shown; the table's callbacks read `members` by index.
 */
using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan.Kit;

/// <summary>Shows a team: its members, its conditions for joining, and the buttons for joining or leaving it.</summary>
public sealed partial class TeamInfoPopup : BasePopupHandler<JOIN_TYPE?>
{
    /// <summary>The team, and for the logs the place from which the popup was opened.</summary>
    public sealed record Param(Team teamInfo, string zone);

    const float CardTop = 214, ListTop = 448, ListBottom = 962, JoinTop = 952, Gap = 6, Margin = 14, SecondLine = 14;

    readonly SceneObject facts, listBox, view, content = new("members"), notMemberBtnGroup, memberBtnGroup, pending, editBtn, leaveBtn;
    readonly Label title, descriptionText, teamScoreText, reqLevelText, teamTypeText, memberCountText, teamIdText;
    readonly Picture badgeImage;
    readonly TableView tableView;
    readonly MemberMenu leaderMenu;
    Team teamInfo = Team.None;
    TeamMember[] members = [];
    string whereOpen = "";

    public TeamInfoPopup()
    {
        var body = Look.Popup(this);
        title = body.Card(CardTop, 884, "", 37, 580);
        title.Style = title.Style with { Literal = true, MaxLines = 1 };
        body.CloseButton(CardTop, OnClickClose, 580);
        badgeImage = body.Picture("img_teamBadge_01", 253, 69, 134, 134);
        descriptionText = body.Text("", 64, 284, 512, 56, 20);
        descriptionText.Style = descriptionText.Style with { Literal = true, MaxLines = 2, LineHeight = 1.25f };
        descriptionText.Color = Tone.SecondText;

        facts = body.Put(new("facts"), 0, 0, Canvas.Width, 448);
        teamScoreText = Fact("Team score", 48);
        reqLevelText = Fact("Required level", 232);
        teamTypeText = Fact("Team type", 416);
        facts.Picture("ic_users", 52, 412, 28, 28).Color = Tone.Text;
        memberCountText = facts.Text("", 88, 408, 160, 38, 22, align: 0);
        teamIdText = facts.Text("", 250, 408, 302, 38, 18, align: 1);
        teamIdText.Color = Tone.SecondText;
        facts.Picture("ic_copy", 561, 414, 26, 26).Color = Tone.SecondText;
        facts.Put(new("btnCopy") { new TouchArea(), new Button(_ => OnClickTeamIdCopyButton()) }, 400, 404, 192, 44);

        listBox = body.Panel("ui_well", 48, ListTop, 544, 492);
        tableView = new(content) { Spacing = new(Gap) };
        tableView.OnGetTotalCellItemCount += () => members.Length;
        tableView.OnGetCellItemSize += _ => new(TeamMemberListItem.Width, TeamMemberListItem.Height);
        // Rows come from a pool and go back to it when the table releases them, so a row may have
        // shown another member before.
        tableView.OnGetCellItem += GetItem;
        tableView.OnReleaseCellItem += Pool.Abandon;
        tableView.Viewport = view = new("view") { content };
        listBox.Put(new("list") { tableView, new Clip(), view }, Margin, 0, TeamMemberListItem.Width, 492);

        notMemberBtnGroup = body.MainButton("joinBtn", "Join", JoinTop, _ => OnClickJoin().Forget(), 108).Owner;
        // The grey "Pending" picture is a child of the join button and covers it, so it disappears
        // together with the button for members.
        pending = notMemberBtnGroup.Picture("btn_mute_long", 0, 0, 348, 108).Owner;
        pending.Text("Pending", 28, 8, 292, 86, 40, Tone.Mute);
        memberBtnGroup = body.Put(new("member"), 0, 0, Canvas.Width, Canvas.Height);
        editBtn = memberBtnGroup.Button("editBtn", "Edit", 98, 986, 216, 78, 29, Tone.Azure, _ => Press(TeamEditPopup.Open),
            "ic_edit").Owner;
        leaveBtn = memberBtnGroup.Button("leaveButton", "Leave", 326, 986, 216, 78, 29, Tone.Vermilion, _ => Press(OnClickLeave),
            "ic_exit").Owner;
        leaderMenu = new(Owner, (action, member) => Act(action, member).Forget());
    }

    static TeamDBController Controller => TeamDBController.Instance;

    /// <summary>
    /// Compares ids with the player's current team each time, so the answer can change while the
    /// popup is open, before `Show` has run again.
    /// </summary>
    bool IsMember => teamInfo.UId == Controller.TeamData.UId;

    Label Fact(string name, float x)
    {
        var well = facts.Panel("ui_well", x, 340, 176, 66);
        well.Text(name, 8, 6, 160, 28, 17).Color = Tone.SecondText;
        return well.Text("", 8, 26, 160, 38, 24);
    }

    // ---- Opening and closing ----

    /// <summary>Loads a team and shows it. Returns null if the player has neither joined nor left it, nor asked to join.</summary>
    public static async Task<JOIN_TYPE?> Open(string teamId, string whereOpen)
    {
        DBResult<Team> team;
        // The lock ends before the popup opens; otherwise the screen would stay locked for as long
        // as the popup is shown.
        using (ScreenMultiLock.Lock("Loading...")) team = await Controller.GetTeamInfoAsync(teamId);
        if (TeamToast.TellError(team.error)) return null;
        var result = await Open<TeamInfoPopup>(new Param(team.data, whereOpen));
        if (result == JOIN_TYPE.PENDING) TeamToast.TellPending();
        return result;
    }

    protected override void Fill(object? param)
    {
        (var team, whereOpen) = Needed<Param>(param);
        Show(team);
    }

    protected override void OnEnabled() => Controller.OnMyDataValueChanged.AddListener(Follow);
    protected override void OnDisabled() => Controller.OnMyDataValueChanged.RemoveListener(Follow);

    public override void OnWillLeave()
    {
        leaderMenu.Hide();
        MessageBoxAnim.Kill();
        base.OnWillLeave();
    }

    /// <summary>Updates the popup when the player's own team changes. Closes it when the player is no longer in that team.</summary>
    void Follow(User me, Team team)
    {
        // Has to be read before `Show`, which overwrites it. `IsMember` already follows the new
        // team, so the button group is what still tells the earlier state. If the player is
        // kicked, this is true and `IsMember` false, and the popup closes. Someone looking at a
        // foreign team has false here, so the popup stays and just updates its buttons.
        bool wasMember = memberBtnGroup.Active;
        Show(IsMember ? team : teamInfo);
        if (wasMember && !IsMember) CloseInTurn().Forget();
    }

    void Show(Team team)
    {
        // Must come first, as `IsMember` below compares this team's id.
        teamInfo = team;
        title.Text = team.Name;
        badgeImage.Name = Controller.GetTrovan.GetTeamBadgeSpriteKey(team.BadgeIndex);
        descriptionText.Text = team.Description;
        teamScoreText.SetNumber(team.Score);
        reqLevelText.SetNumber(team.MinLevel);
        teamTypeText.Say(team.IsClosed ? "Closed" : "Opened");
        memberCountText.Text = $"{team.CurrentMemberCount}/{team.MaxMemberCount}";
        teamIdText.Say(new("ID : <u>{0}</u>", team.UId));

        // Members get their own buttons, and others get the join button if `Controller.IsOpen` is
        // true; otherwise neither group is shown.
        bool isMember = IsMember, canEdit = isMember && Controller.MyRank >= MemberRank.CoLeader;
        (memberBtnGroup.Active, notMemberBtnGroup.Active) = (isMember, !isMember && Controller.IsOpen);
        pending.Active = Controller.IsPendingTeamId(team.UId);
        editBtn.Active = canEdit;
        // Alone, the leave button is centred: 212 + 216 / 2 = 320, which is also the middle of the
        // pair from 98 to 542.
        memberBtnGroup.Put(leaveBtn, canEdit ? 326 : 212, 986, 216, 78);

        // A description that needs a second line pushes the facts and the list down by 14. The
        // list's lower edge stays, so the list gets shorter: for a non-member who can join, it
        // goes from 448 to 940, or from 462 to 940 with two lines. Without the join button it
        // reaches down to 962.
        float shift = descriptionText.PreferredHeight(512) > 30 ? SecondLine : 0, bottom = isMember || !Controller.IsOpen
            ? ListBottom : ListBottom - 22;
        // The offset is that of the middle of `facts`. With a height of 448 and a shift of 14, y
        // is -224 - 14 = -238.
        facts.Offset = new(facts.Width / 2, -facts.Height / 2 - shift);
        // The box must be placed first, as the list and its view take their heights from it. The
        // view leaves 12 units free above and below.
        listBox.Parent!.Put(listBox, 48, ListTop + shift, 544, bottom - ListTop - shift);
        listBox.Put(tableView.Owner, Margin, 0, TeamMemberListItem.Width, listBox.Height);
        tableView.Owner.Put(view, 0, 12, TeamMemberListItem.Width, listBox.Height - 24);
        // Sorts a copy, so the team's own collection keeps its order. The table must be refreshed
        // afterwards, as its rows and their number come from this array.
        members = [.. team.Members.Values];
        Array.Sort(members, TeamMemberListItem.Compare);
        tableView.RefreshAll();
    }

    SceneObject GetItem(int i)
    {
        var item = Pool.GetItem<TeamMemberListItem>(nameof(TeamMemberListItem), content);
        // Data and handler are set on each use, since the pooled row may still have those of its
        // last use.
        item.SetData(i, members[i]);
        item.Tapped = OnClickTeamMember;
        return item.Owner;
    }

    void OnClickTeamIdCopyButton()
    {
        // Copies the bare id, without the "ID : " and the markup of the label.
        Keyboard.WriteClipboard(teamInfo.UId);
        MessageBoxAnim.Show("Copied!", 2000, 80);
    }

    // ---- Joining ----

    async Task OnClickJoin()
    {
        // A request that is already waiting must not be sent again.
        if (!CanPress || Controller.IsPendingTeamId(teamInfo.UId)) return;
        KzSoundHelper.Play(ButtonSound);
        // Held until the method ends, so it covers the question for a name as well as the request
        // to join.
        using var turn = ScreenMultiLock.Lock("Loading...");
        if (!await UserNickNameManager.AskForName(isOwnWanted: true) || Leaving.IsCancellationRequested) return;
        // Checked after the name was asked for, as the player's team may have changed during that
        // wait.
        if (Controller.HasTeam) MessageBoxAnim.Show("You must leave your team\nbefore joining a new one!", 1500);
        else await JoinTeam();
    }

    async Task JoinTeam()
    {
        var error = await Controller.JoinTeamAsync(teamInfo.UId, whereOpen);
        // `PendingJoinRequest` isn't a failure: the request was made and waits for an answer, so
        // it skips `TellError` and closes the popup with `PENDING`. `&&` binds before `||`, so
        // `Leaving` is checked for each outcome that wasn't reported as an error.
        if (error != DBErrorCode.PendingJoinRequest && TeamToast.TellError(error) || Leaving.IsCancellationRequested) return;
        if (error == DBErrorCode.None) TeamLogger.Send(TeamLogAction.Join, whereOpen);
        ClosePopup(error == DBErrorCode.None ? JOIN_TYPE.JOIN : JOIN_TYPE.PENDING);
    }
}
