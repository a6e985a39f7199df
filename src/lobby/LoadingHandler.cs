/*
 * Builds the loading screen and leads from it to the scene "play". Build puts the handler on the
 * screen that it has drawn, and the handler's first frame starts LoadAsync. That awaits the
 * consent step, starts loading the scene, fills the bar and then lets the scene activate. The bar
 * follows a timer, not the real progress of the loading.
 */
using SkiaSharp;

namespace Zephra;

/// The game's first picture. Here players agree to the terms, and the main scene is made ready.
public sealed class LoadingHandler : Component
{
    /// However fast the machine is, the bar is seen to fill.
    const float LeastSeconds = 0.6f;

    static readonly string[] tips =
    [
        "Break as many bricks as you can, Earn combo scores.",
        "Need strong help?\nUse a Hammer to remove a line of bottom.",
        "Do not save booster! It slips away every round.",
        "Use a Power ball which breaks 3x3 bricks.",
        "Mistake?\nBack to before you mistook by tap a 'undo' button.",
        "Tap Fastforward button to increase balls’ speed!",
    ];

    readonly Bar progress;

    LoadingHandler(SceneObject screen)
    {
        screen.Add(new Picture("bg_lobby"));
        // An alpha of 102 out of 255 makes the rays 40% opaque.
        screen.Picture("fx_rays", -115, 125, 870, 870).Color = SKColors.White.WithAlpha(102);
        screen.Picture("img_kite", 90, 474, 53, 92).Owner.Rotation = 16;
        screen.Picture("img_kite", 516, 435, 40, 70).Owner.Rotation = -14;
        screen.Picture("img_island", 120, 380, 400, 440);
        screen.Picture("img_pinwheel", 228, 400, 184, 184).Owner.Add(new ShineRotate(-45));
        screen.Picture("img_cloud", 106, 731, 259, 130);
        // The negative x scale mirrors this cloud, as both clouds use the same picture.
        screen.Picture("img_cloud", 333, 761, 194, 97).Owner.Scale = new(-1, 1);
        screen.Picture("img_logo", 46, 119, 548, 190);
        progress = screen.Bar(90, 908, 460, 46);
        // The upper bound of Next is exclusive, so six tips give an index from 0 to 5.
        screen.Text(tips[Random.Shared.Next(tips.Length)], 14, 964, 612, 88, 23, Tone.Ink);
        screen.Add(this);
    }

    public static SceneObject Build() => new LoadingHandler(Canvas.Screen("Loading", 0)).Owner;

    protected override void OnFirstFrame() => LoadAsync().Forget();

    async Task LoadAsync()
    {
        await KzConsentHelper.BeginAsync();
        // Not awaited here, so that the scene loads while the bar fills.
        var main = Scenes.LoadAsync("play");
        await Tween.Number(0, 1, LeastSeconds, rate => progress.Rate = rate).On(this);
        // Comes after the tween, so the scene gets its permission no sooner than about 0.6 seconds
        // after its loading began.
        main.AllowActivation = true;
    }
}
