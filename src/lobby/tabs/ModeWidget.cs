namespace Zephra;

/// <summary>A card of the modes tab: one that can be played, or a place for one to come.</summary>
public sealed class ModeWidget : Component
{
    public const float Width = 612, Height = 230;

    readonly Label? scoreText;

    public ModeWidget() : this("img_mode_shut")
    {
        Owner.Picture("ui_lock", 265, 75, 82, 82);
        Owner.Text("Coming soon", 56, 162, 500, 44, 24, Tone.Ink).Color = new(0xFFCFC2FF);
    }

    /// <summary>The picture is called like the mode.</summary>
    public ModeWidget(string title, Action played) : this("img_mode_card")
    {
        Owner.Picture($"img_mode_{title.ToLowerInvariant()}", 27, 24, 170, 176);
        Owner.Text(title, 218, 30, 374, 64, 46, Tone.Azure, align: 0);
        var score = Owner.Panel("ui_pill", 230, 126, 166, 46);
        score.Picture("img_trophy_s", -28, -13, 67, 67);
        score.Text("Best", 40, 0, 56, 45, 20, align: 0).Color = new(0xFFCFC2FF);
        scoreText = score.Text("", 92, 0, 60, 45, 25, Tone.Ink, align: 1);
        Owner.Button("btnPlay", "PLAY", 406, 103, 180, 92, 40, Tone.Leaf, _ =>
        {
            KzSoundHelper.Play("btn");
            played();
        });
    }

    ModeWidget(string card) => new SceneObject(nameof(ModeWidget), Width, Height) { new Picture(card) }.Add(this);

    public void ShowScore(int score) => scoreText?.SetNumber(score);
}
