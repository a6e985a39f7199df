namespace Zephra;

/// <summary>Shows the player the teams' tab once teams have opened. A tap opens it.</summary>
public sealed class TeamTabTutorialPopup : BasePopupHandler<bool>
{
    readonly SceneObject tutorial, tab;

    public TeamTabTutorialPopup()
    {
        var body = Look.Popup(this);
        tutorial = body.Put(new("tutorial"), 120, Canvas.Height, 0, 0);
        tab = tutorial.Put(new("btnTeamTab") { new TabFace { IsActive = true }, new Button(_ => Answer(true)) }, -3, -132, 126, 132);
        tab.Picture("icon_team_on", 16, -1, 94, 94);
        tab.Text("Team", 4, 88, 118, 40, 24, Tone.Ink);
        tutorial.Picture("img_tutorial_arrow", 19, -261, 83, 101).Owner.Add(new BounceAnimation(Direction.Vertical, 14, 0.5f));
        body.Picture("cha_clear", 14, 584, 240, 256);
        var bubble = body.Bubble(262, 612, 348, 140, 250, 682);
        bubble.Text("Teams are open!", 16, 18, 316, 48, 29);
        bubble.Text("Meet other players\nand fly with them.", 16, 64, 316, 62, 22).Color = Tone.SecondText;
    }

    public override bool KeepsView => true;
    protected override bool IsDestroyAfterClose => true;

    /// <summary>Shows the popup, and then opens the teams' tab.</summary>
    public static async Task Open(TabSwiper lobby)
    {
        var type = CustomTabType.Team;
        if (await Open<TeamTabTutorialPopup>(lobby.ButtonOf(type)?.Owner)) await lobby.GoToTab(type, playAnim: true);
    }

    /// <summary>Puts the popup's button over the teams' button on the tab bar.</summary>
    protected override void Fill(object? param)
    {
        if (param is not SceneObject button) return;
        tutorial.WorldPosition = button.WorldPosition;
        tab.Width = button.Width + 6;
    }

    /// <summary>Escape does the same as the only button.</summary>
    public override void OnEscape() => Answer(true);
}
