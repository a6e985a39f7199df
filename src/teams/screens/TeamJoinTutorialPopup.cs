namespace Zephra;

/// <summary>
/// Shows a player who comes to the teams' page for the first time where he finds teams to join. The way to that page is shown by
/// <see cref="TeamTabTutorialPopup"/>.
/// </summary>
public sealed class TeamJoinTutorialPopup : BasePopupHandler
{
    public TeamJoinTutorialPopup()
    {
        var body = Look.Popup(this);
        body.Button("btnJoinTeam", "Join", 14, 120, 196, 68, 24, Tone.Leaf, _ => Answer(), "ic_users");
        body.Picture("img_hand", 98, 176, 100, 120).Owner.Add(new BounceAnimation(Direction.Vertical, 10, 0.4f));
        body.Picture("cha_basic", 384, 432, 240, 256);
        var bubble = body.Bubble(30, 460, 348, 140, 390, 530);
        bubble.Text("Join a team", 16, 18, 316, 48, 29);
        bubble.Text("Pick one that you like\nand say hello!", 16, 64, 316, 62, 22).Color = Tone.SecondText;
    }

    public override bool KeepsView => true;
    protected override bool IsDestroyAfterClose => true;

    public static async Task Open()
    {
        await Open<TeamJoinTutorialPopup>();
        TeamManager.HasShownTutorial = true;
    }

    /// <summary>Escape, too, takes the popup's only way on.</summary>
    public override void OnEscape() => Answer();
}
