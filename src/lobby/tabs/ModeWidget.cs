/*
 * Draws one card as two layers of equal size, one locked and one playable, and shows one at a
 * time. ModeRoot creates the cards, then calls SetLock on each and UpdateView only on those that
 * have a mode. Until SetLock has run, neither layer has been hidden.
 */
namespace Zephra;

/// <summary>The card of a game mode, or a placeholder for a mode that the game doesn't have yet.</summary>
public sealed class ModeWidget : Component
{
    public const float Width = 612, Height = 230;

    readonly SceneObject goLock, goUnlock;
    readonly Picture profileImage;
    readonly Label titleText, scoreText;
    readonly Button playButton;

    public ModeWidget()
    {
        // Attaches the card to its scene object first, because the lines below build on Owner.
        new SceneObject(nameof(ModeWidget), Width, Height).Add(this);
        goLock = Owner.Picture("img_mode_shut", 0, 0, Width, Height).Owner;
        goLock.Picture("ui_lock", 265, 75, 82, 82);
        goLock.Text("Coming soon", 56, 162, 500, 44, 24, Tone.Ink).Color = new(0xFFCFC2FF);

        goUnlock = Owner.Picture("img_mode_card", 0, 0, Width, Height).Owner;
        profileImage = goUnlock.Picture("img_mode_classic", 27, 24, 170, 176);
        titleText = goUnlock.Text("", 218, 30, 374, 64, 46, Tone.Azure, align: 0);
        var score = goUnlock.Panel("ui_pill", 230, 126, 166, 46);
        score.Picture("img_trophy_s", -28, -13, 67, 67);
        score.Text("Best", 40, 0, 56, 45, 20, align: 0).Color = new(0xFFCFC2FF);
        scoreText = score.Text("", 92, 0, 60, 45, 25, Tone.Ink, align: 1);
        playButton = goUnlock.Button("btnPlay", "PLAY", 406, 103, 180, 92, 40, Tone.Leaf, _ => { });
    }

    public void SetLock(bool isLock)
    {
        goLock.Active = isLock;
        goUnlock.Active = !isLock;
    }

    /// <summary>Shows a mode. The sprite on the card is named after the mode's title.</summary>
    public void UpdateView(BaseModeWidgetData data)
    {
        // The title doubles as the sprite's key: "CLASSIC" gives img_mode_classic, so a new title
        // needs a sprite of that name.
        profileImage.Name = $"img_mode_{data.Title.ToLowerInvariant()}";
        titleText.Say(data.Title);
        scoreText.SetNumber(data.Score);
        // Assigning replaces the previous handler, so repeated updates don't stack actions.
        playButton.Tapped = _ => data.OnClick();
    }
}
