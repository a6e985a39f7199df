/*
 * Plays a decorated scene under a countdown that drives both the bar and its number. Open hands
 * the text and the duration to Play; when the time is up, Leave closes the popup with true, while
 * the close button and OnEscape close it with false. OnWillLeave ends the countdown.
 */
namespace Zephra;

/// A short scene of the game's own in the place of an advertisement. Answers whether it was seen to the end, and null when it couldn't
/// be shown or was swept away.
public sealed class AdPopup : BasePopupHandler<bool?>
{
    const float CardTop = 300;

    readonly Label message;
    readonly Bar bar;

    public AdPopup()
    {
        var body = Look.Popup(this);
        body.Card(CardTop, 536, "TAKE A BREAK!");
        body.CloseButton(CardTop, _ =>
        {
            KzSoundHelper.Play("btn");
            OnEscape();
        });
        var scene = body.Put(new("scene") { new Clip(24) }, 96, CardTop + 78, 448, 320);
        // Of the 795 units of height, the clip leaves those from 300 to 620 visible.
        scene.Picture("bg_lobby", 0, -300, 448, 795);
        scene.Picture("fx_rays", -26, -90, 500, 500).Owner.Add(new ShineRotate(12));
        Drift("img_cloud", 40, 36, 110, 40);
        scene.Picture("img_island", 124, 112, 200, 220);
        scene.Picture("img_pinwheel", 178, 122, 92, 92).Owner.Add(new ShineRotate(-120));
        Drift("img_kite", 58, 90, 44, -30);
        Drift("img_kite", 350, 50, 34, 24);
        Drift("img_cloud", 270, 216, 190, -50);
        Drift("img_cloud", -30, 236, 220, 36);
        message = body.Text("", 96, CardTop + 408, 448, 40, 24);
        bar = body.Bar(96, CardTop + 456, 448, 40, "ui_bar_fill_green");

        void Drift(string sprite, float x, float y, float width, float way)
        {
            // Keeps the sprite's proportions: 200 by 100 at width 110 gives height 55. An unknown
            // sprite becomes square.
            float height = width * (Sprites.Find(sprite)?.Native is { } size ? size.Y / size.X : 1);
            scene.Picture(sprite, x, y, width, height).Owner.Add(new BounceAnimation(Direction.Horizontal, way, 3));
        }
    }

    public static Task<bool?> Open(string message, float seconds) => Open<AdPopup>(popup => popup.Play(message, seconds));

    protected override bool IsDestroyAfterClose => true;

    void Play(string text, float seconds)
    {
        message.Say(text);
        Tween.Number(seconds, 0, seconds, left =>
        {
            // With 5 seconds in all and 4.2 left, the bar is at 0.84 and the number, rounded up,
            // is 5; 0 appears only at the very end.
            bar.Rate = left / seconds;
            bar.Label.SetNumber((int)MathF.Ceiling(left));
        }).Ease(Ease.Linear).InRealTime().On(this).Then(() => Leave(true).Forget());
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        // Otherwise the countdown could still run out during closing and call Leave(true) after
        // the player has left early.
        Tween.Kill(this);
    }

    public override void OnEscape() => Leave(false).Forget();

    /// Another popup may be coming or going just now.
    async Task Leave(bool wasSeen)
    {
        // Repeats the request each frame until the popup is inactive or destroyed, since a single
        // one may have no effect.
        while (!IsDestroyed && Owner.Active)
        {
            PopupManager.CloseByName(nameof(AdPopup), wasSeen);
            await After.Frame();
        }
    }
}
