/*
 * Shows the level map under a header with the star and ruby counters. The constructor only lays
 * out the parts; OnWillEnter fills them with the player's current state on each visit, and
 * OnDidLeave clears the map's rows again. The back button and the escape key both end in Quit,
 * which leads to the main page.
 */
namespace Zephra;

/// <summary>The page with the map of all main levels. The player can play any cleared level again for more stars.</summary>
public sealed class LevelPage : PageHandler
{
    const float HeaderHeight = 104;

    readonly LevelRoot levelRoot;
    readonly CoinBar coinBar;
    readonly Label stars;

    public LevelPage()
    {
        var screen = Canvas.Screen(nameof(LevelPage), 0);
        levelRoot = new(screen, HeaderHeight);
        screen.Header("");
        screen.Text("LEVELS", 240, 22, 184, 58, 33, Tone.Ink);
        screen.TileButton("btnBack", "ic_back", 14, 14, 74, 80, _ => OnClickBack());
        stars = screen.Counter("img_star_on", 112, 28, 120);
        coinBar = new(screen.Counter("icon_ruby", 436, 28, tapped: OnClickCoinBar));
        screen.Add(this);
    }

    public override void OnWillEnter(object? param)
    {
        levelRoot.Init();
        coinBar.Init();
        stars.SetNumber(Director.totalStarCount);
    }

    public override void OnDidLeave() => levelRoot.Release();

    public override void OnEscape()
    {
        // Does nothing during a page change or while a popup is open, so the page can't change
        // underneath the popup.
        if (!PageManager.IsChanging && PopupManager.CurrentPopup == null) Quit();
    }

    void OnClickBack()
    {
        KzSoundHelper.Play("btn");
        Quit();
    }

    public static void Quit() => PageManager.Change(nameof(MainPage));

    static void OnClickCoinBar(SceneObject button)
    {
        KzSoundHelper.Play("btn");
        StorePopup.Open().Forget();
    }
}
