namespace Zephra;

/// <summary>The player's stars and how many the next ball costs.</summary>
public sealed class StarQuestButton : Component
{
    const float Width = 132, IconSize = 46, IconLeft = -12, ShineSize = 72;

    readonly Label textStarQuest;
    readonly SceneObject icon, goShine;
    bool isComplete;

    public StarQuestButton(SceneObject screen, float x, float y, Action tapped)
    {
        screen.PictureButton("btnStarQuest", "ui_pill", x, y, Width, 38, _ => tapped()).Owner.Add(this);
        goShine = Owner.Picture("fx_rays", 0, 0, 0, 0).Owner;
        goShine.Add(new ShineRotate(-30));
        icon = Owner.Picture("icon_starquest", 0, 0, 0, 0).Owner;
        textStarQuest = Owner.Text("", 36, 0, 86, 37, 19, Tone.Ink);
    }

    /// <summary>Where no more stars are needed, the picture alone leads to the balls, in the middle of where the number was.</summary>
    public void Refresh()
    {
        textStarQuest.Text = BallSkins.StarGoal;
        var pill = Owner.Get<Picture>()!;
        bool isAlone = textStarQuest.Text == "";
        pill.Color = pill.Color.WithAlpha(isAlone ? byte.MinValue : byte.MaxValue);
        float left = isAlone ? (Width - IconSize) / 2 : IconLeft;
        Owner.Put(icon, left, -5, IconSize, IconSize);
        Owner.Put(goShine, left + (IconSize - ShineSize) / 2, -18, ShineSize, ShineSize);
        SetComplete(StarQuestPopup.HasClearStarQuest());
    }

    /// <summary>Calls the player to fetch a ball.</summary>
    void SetComplete(bool isComplete)
    {
        if (isComplete && !this.isComplete) KzSoundHelper.Play("ballreward");
        goShine.Active = this.isComplete = isComplete;
        Tween.Kill(this);
        Owner.Scale = new(1);
        if (isComplete) Owner.ScaleTo(1.05f, 0.3f).BackAndForth().Id(this);
    }
}
