namespace QarthPlatform.Trovan.Kit;

/// <summary>A list of teams. A tap on a team opens it.</summary>
sealed class TeamTable
{
    const float Gap = 8, BottomMargin = 120;

    readonly TableView tableView;
    readonly SceneObject content = new("teams");
    readonly string whereOpen;
    readonly bool opensPending;
    IReadOnlyList<Team> teams = [];

    /// <summary>
    /// Builds the list. `whereOpen` is its name in the logs. With `opensPending`, a tap also opens a team that the player has asked to
    /// join; otherwise it only reminds the player that no answer has come yet.
    /// </summary>
    public TeamTable(SceneObject on, float y, string whereOpen, bool opensPending)
    {
        (this.whereOpen, this.opensPending) = (whereOpen, opensPending);
        tableView = new(content);
        tableView.OnGetTotalCellItemCount += () => teams.Count + 1;
        tableView.OnGetCellItemSize += i => new(TeamListItem.Width, i < teams.Count ? TeamListItem.Height + Gap : BottomMargin);
        tableView.OnGetCellItem += GetItem;
        tableView.OnReleaseCellItem += Pool.Abandon;
        Owner = on.Put(new("list") { tableView, new Clip(), content }, 14, y, TeamListItem.Width, Canvas.Height - y);
        State = on.ListState(14, y, TeamListItem.Width, 1026 - y);
    }

    public SceneObject Owner { get; }
    public ListState State { get; }
    public bool IsEmpty => teams.Count == 0;

    static TeamDBController Controller => TeamDBController.Instance;

    public void Show(IReadOnlyList<Team> shown)
    {
        teams = shown;
        tableView.RefreshAll();
        if (teams.Count > 0) State.Hide();
    }

    /// <summary>Updates all rows, as the player may have asked to join other teams meanwhile.</summary>
    public void Redraw() => tableView.RefreshAll();

    SceneObject? GetItem(int i)
    {
        if (i == teams.Count) return null; // the margin below the last team
        var item = Pool.GetItem<TeamListItem>(nameof(TeamListItem), content);
        item.SetData(teams[i], Controller);
        item.Tapped = id => OnClickTeamButton(id).Forget();
        return item.Owner;
    }

    async Task OnClickTeamButton(string teamId)
    {
        KzSoundHelper.Play("trovan_button_click");
        if (!opensPending && Controller.IsPendingTeamId(teamId))
        {
            TeamToast.TellPending();
            return;
        }
        await TeamInfoPopup.Open(teamId, whereOpen);
        if (!tableView.IsDestroyed) Redraw();
    }
}
