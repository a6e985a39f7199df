/*
 * Shows open teams, below a notice if the player has lost a team. Redraw lays out the notice and
 * the table at once from what the controller knows, then starts a load that fills the table when
 * its answer comes. Closing the notice makes the controller forget the lost team and repeats only
 * the layout, without a new load.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>A list of open teams, which the player can join at once.</summary>
sealed class TeamListUI : Component
{
    const int MaxTeams = 100;
    const float Top = 204, NoticeHeight = 104;

    readonly TeamTable table;
    readonly SceneObject notice;
    readonly Label lostTeam;
    /// <summary>
    /// The number of loads started so far. Each load remembers its own number: if a second begins
    /// while the first still waits, the first finds 1 != 2 and drops its answer, so a late one
    /// can't replace newer teams.
    /// </summary>
    int asked;

    public TeamListUI(SceneObject on)
    {
        on.Put(new("join") { this }, 0, 0, Canvas.Width, Canvas.Height);
        table = new(Owner, Top, "ByTeams", opensPending: false);
        notice = Owner.Panel("ui_row_member", 14, Top, TeamListItem.Width, 96);
        notice.Picture("icon_team_left", 10, 8, 75, 75);
        lostTeam = notice.PlayerText("", 98, 10, 430, 40, 22);
        var text = notice.Text("You are no longer in this team.", 98, 44, 430, 32, 19, align: 0);
        text.Color = Tone.SecondText;
        notice.Put(new("btnClose") { new TouchArea(), new Button(_ => CloseNotice()) }, 536, 8, 72, 72)
            .Picture("ic_close", 19, 19, 34, 34).Color = Tone.SecondText;
    }

    static TeamDBController Controller => TeamDBController.Instance;

    void CloseNotice()
    {
        KzSoundHelper.Play("trovan_button_click");
        Controller.ForgetLostTeam();
        ShowNotice();
    }

    void ShowNotice()
    {
        bool isShown = notice.Active = Controller.LostTeam != "";
        lostTeam.Text = Controller.LostTeam;
        // With the notice, the table starts at 204 + 104 = 308. Its height shrinks by the same
        // 104, so its bottom edge stays at the end of the canvas.
        float top = isShown ? Top + NoticeHeight : Top;
        Owner.Put(table.Owner, 14, top, TeamListItem.Width, Canvas.Height - top);
        table.Redraw();
    }

    public void Redraw()
    {
        ShowNotice();
        CoUpdateList().Forget();
    }

    /// <summary>Loads the list of teams. The previous list stays visible until there's an answer.</summary>
    async Task CoUpdateList()
    {
        int mine = ++asked;
        if (table.IsEmpty) table.State.Loading();
        await After.FrameIfBusy(); // draw the tab first
        await KaironHelper.WaitReady();
        var (error, teams) = await Controller.GetTeamListAsync(country: null, MaxTeams);
        if (mine != asked || IsDestroyed) return;
        if (error != DBErrorCode.None)
        {
            // After an error, teams from an earlier load stay on screen; the message only fills an
            // empty table.
            if (table.IsEmpty) table.State.Offline();
            return;
        }
        table.Show([.. teams.Where(team => !team.IsClosed)]);
        if (table.IsEmpty) table.State.Empty("There are no open teams right now.\nStart one of your own!");
    }
}
