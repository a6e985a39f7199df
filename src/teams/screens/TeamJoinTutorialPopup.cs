using System.Numerics;

namespace Zephra;

/// <summary>
/// Shows a player who opens the teams' tab for the first time where to find teams to join. The way to that tab is shown by
/// <see cref="TeamTabTutorialPopup"/>.
/// </summary>
public sealed class TeamJoinTutorialPopup : BasePopupHandler
{
    readonly SceneObject tutorial;

    public TeamJoinTutorialPopup()
    {
        var body = Look.Popup(this);
        tutorial = body.Put(new("tutorial"), 112, 154, 0, 0);
        tutorial.Button("btnJoinTeam", "Join", -98, -34, 196, 68, 24, Tone.Leaf, _ => Answer(), "ic_users");
        tutorial.Picture("img_hand", -14, 22, 100, 120).Owner.Add(new BounceAnimation(Direction.Vertical, 10, 0.4f));
        body.Picture("cha_basic", 384, 432, 240, 256);
        var bubble = body.Bubble(30, 460, 348, 140, 390, 530);
        bubble.Text("Join a team", 16, 18, 316, 48, 29);
        bubble.Text("Pick one that you like\nand say hello!", 16, 64, 316, 62, 22).Color = Tone.SecondText;
    }

    public override bool KeepsView => true;
    protected override bool IsDestroyAfterClose => true;

    /// <summary>
    /// Opens the popup, and puts its button over the tab's own button for joining a team. The parameter is the centre of that button.
    /// </summary>
    public static async Task Open(Vector2 button)
    {
        await Open<TeamJoinTutorialPopup>(button);
        TeamManager.HasShownTutorial = true;
    }

    protected override void Fill(object? param)
    {
        if (param is Vector2 place) tutorial.WorldPosition = place;
    }

    /// <summary>Escape does the same as the only button.</summary>
    public override void OnEscape() => Answer();
}
