/*
 * Builds and fills one row of a team list. Build creates the row's parts once; TeamTable then
 * calls SetData and sets Tapped whenever it takes a row from the pool, so nothing in a row may
 * depend on the team it showed before. The button reads the stored id and the current callback
 * only at the moment of the tap.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>A team in a list. It can be tapped anywhere.</summary>
sealed class TeamListItem : Component
{
    public const float Width = 612, Height = 88;

    readonly Picture teamBadge;
    readonly Label teamName, memberCount;
    readonly SceneObject view, pending;
    string teamId = "";

    TeamListItem()
    {
        new SceneObject(nameof(TeamListItem), Width, Height) { this };
        Owner.Panel("ui_row", 0, 0, Width, Height);
        teamBadge = Owner.Picture("img_teamBadge_01", 16, 10, 64, 64);
        teamName = Owner.PlayerText("", 94, 20, 240, 42, 22);
        Owner.Picture("ic_users", 343, 29, 26, 26).Color = Tone.SecondText;
        memberCount = Owner.Text("", 366, 22, 80, 40, 22, align: 1);
        memberCount.Color = Tone.SecondText;
        view = Face("View", Tone.Azure);
        pending = Face("Pending", Tone.Mute);
        Owner.Add(new Button(_ => Tapped?.Invoke(teamId)));
    }

    public Action<string>? Tapped { get; set; }

    public static SceneObject Build() => new TeamListItem().Owner;

    SceneObject Face(string text, Tone tone)
    {
        var face = Owner.Picture(tone == Tone.Azure ? "btn_blue_s" : "btn_mute_s", 456, 10, 140, 64).Owner;
        face.Text(text, 12, 4, 116, 50, 23, tone);
        return face;
    }

    public void SetData(Team team, TeamDBController controller)
    {
        teamId = team.UId;
        teamName.Text = team.Name;
        teamBadge.Name = controller.GetTrovan.GetTeamBadgeSpriteKey(team.BadgeIndex);
        memberCount.Text = $"{team.CurrentMemberCount}/{team.MaxMemberCount}";
        pending.Active = controller.IsPendingTeamId(teamId);
        // Both faces lie on the same spot, so exactly one may be active. It's the pending one once
        // the player has asked to join this team.
        view.Active = !pending.Active;
    }
}
