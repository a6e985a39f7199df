namespace Zephra;

/// <summary>Shows the way to the teams on the day they open. The player goes it by a tap.</summary>
public sealed class TeamTabTutorialPopup : BasePopupHandler<bool>
{
    public TeamTabTutorialPopup()
    {
        var body = Look.Popup(this);
        var tab = body.Put(new("btnTeamTab") { new TabFace { IsActive = true }, new Button(_ => Answer(true)) }, 117, 1006, 126, 132);
        tab.Picture("icon_team_on", 16, -1, 94, 94);
        tab.Text("Team", 4, 88, 118, 40, 24, Tone.Ink);
        body.Picture("img_tutorial_arrow", 139, 877, 83, 101).Owner.Add(new BounceAnimation(Direction.Vertical, 14, 0.5f));
        body.Picture("cha_clear", 14, 584, 240, 256);
        var bubble = body.Bubble(262, 612, 348, 140, 250, 682);
        bubble.Text("Teams are open!", 16, 18, 316, 48, 29);
        bubble.Text("Meet other players\nand fly with them.", 16, 64, 316, 62, 22).Color = Tone.SecondText;
    }

    public override bool KeepsView => true;
    protected override bool IsDestroyAfterClose => true;

    /// <summary>Ends on the lobby's page of the teams.</summary>
    public static async Task Open(TabSwiper lobby)
    {
        if (await Open<TeamTabTutorialPopup>()) await lobby.GoToTab(CustomTabType.Team, playAnim: true);
    }

    /// <summary>Escape, too, takes the popup's only way on.</summary>
    public override void OnEscape() => Answer(true);
}
