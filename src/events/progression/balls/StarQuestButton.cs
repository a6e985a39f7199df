namespace Zephra;

/// <summary>Shows the player's stars and the number that the next ball needs.</summary>
public sealed class StarQuestButton : Component
{
    readonly Label textStarQuest;
    readonly SceneObject goShine;
    bool isComplete;

    public StarQuestButton(SceneObject screen, float x, float y, Action tapped)
    {
        screen.PictureButton("btnStarQuest", "ui_pill", x, y, 132, 38, _ => tapped()).Owner.Add(this);
        goShine = Owner.Picture("fx_rays", -25, -18, 72, 72).Owner;
        goShine.Add(new ShineRotate(-30));
        Owner.Picture("icon_starquest", -12, -5, 46, 46);
        textStarQuest = Owner.Text("", 36, 0, 86, 37, 19, Tone.Ink);
    }

    /// <summary>Updates the numbers. Players who have bought all balls see none: for them the button only leads to the balls.</summary>
    public void Refresh()
    {
        textStarQuest.Text = Wallet.Owns("allballskin") ? "" : BallSkins.StarGoal;
        SetComplete(StarQuestPopup.HasClearStarQuest());
    }

    /// <summary>Makes the button shine while the player can fetch a ball.</summary>
    public void SetComplete(bool isComplete)
    {
        if (isComplete && !this.isComplete) KzSoundHelper.Play("ballreward");
        goShine.Active = this.isComplete = isComplete;
        Tween.Kill(this);
        Owner.Scale = new(1);
        if (isComplete) Owner.ScaleTo(1.05f, 0.3f).BackAndForth().Id(this);
    }
}
