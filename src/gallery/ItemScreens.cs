using System.Numerics;

namespace Zephra;

/// Helpers, power balls, and what the game explains on the board.
static class ItemScreens
{
    static readonly string[] rows =
    [
        "normal 40, normal 40, normal 40, go 30, normal 40, gc 30, normal 40, normal 40, normal 40",
        "ld 20, normal 24, normal 24, normal 24, booster 1, normal 24, normal 24, normal 24, rd 20",
        "-, -, normal 12, normal 12, chain 9, normal 12, normal 12", "-, -, -, normal 2, normal 3, normal 1",
    ];

    public static readonly GalleryScreen[] All =
    [
        .. Item("hammer", "btnHammer", ("now", 0.08), ("soon", 0.25), ("over", 1.5)),
        .. Item("thunder", "btnThunder", ("now", 0.15), ("soon", 0.45), ("over", 2)),
        .. Item("laser", "btnLaser", ("now", 0.6)),
        .. Item("double", "btnAddBall", ("now", 0.6)),
        Volley("laser-volley", "btnLaser"),
        Volley("double-volley", "btnAddBall"),
        GalleryScreen.Popup<HammerTutorialPopup>("hammer-tutorial"),
        GalleryScreen.Popup<LaserBallTutorialPopup>("laser-tutorial"),
        GalleryScreen.Popup<DoubleBallTutorialPopup>("double-tutorial"),
        GalleryScreen.Popup<ThunderTutorialPopup>("thunder-tutorial"),
        new("item-free", stage =>
        {
            Main(stage, 9);
            stage.Press(Key.Escape);
            stage.Seconds(2.5);
        }),
        new("item-locked", stage =>
        {
            var game = Board(stage);
            game.hammerHandler.IsLock = game.thunderHandler.IsLock = true;
            stage.Tap("btnHammer");
            stage.Seconds(0.3);
        }),
        GalleryScreen.Popup<StorePopup>("store-closed"),
        new("power-full", stage =>
        {
            var game = Board(stage);
            game.boosterHandler.UpdateGauge();
            stage.Seconds(1.3);
        }),
        new("power-balls", stage =>
        {
            var game = Board(stage);
            TutorialHandler.DidShowBoosterTutorial2 = true;
            game.boosterHandler.UpdateGauge();
            stage.Seconds(1.5);
            stage.Tap("btnPower");
            stage.Seconds(0.5);
            stage.Drag(new(0, -1), new(0.7f, 0), release: false);
        }),
        .. new[] { 1, 4, 16, 71, 86, 101 }.Select(level => new GalleryScreen($"explained-{level}", stage => Main(stage, level))),
        new("explained-power", stage =>
        {
            var game = Board(stage);
            TutorialHandler.DidShowBoosterTutorial2 = false;
            game.boosterHandler.UpdateGauge();
            game.CheckGameState(0);
            stage.Seconds(1.3);
        }),
    ];

    static GameManager Board(Stage stage)
    {
        Wallet.LoadFromJson("""["coin", 1250, "laser", 2, "thunder", 5]""");
        return BlockScreens.Board(stage, rows);
    }

    /// A main level, from 1, as it begins.
    static void Main(Stage stage, int level)
    {
        TutorialHandler.DidShowBoosterTutorial1 = false;
        PlayScreens.Begin(level - 1);
        stage.Seconds(1);
    }

    static IEnumerable<GalleryScreen> Item(string name, string button, params (string When, double Seconds)[] moments) =>
        moments.Select(moment => new GalleryScreen($"{name}-{moment.When}", stage =>
        {
            Board(stage);
            stage.Tap(button);
            stage.Seconds(moment.Seconds);
        }));

    static GalleryScreen Volley(string name, string button) => new(name, stage =>
    {
        var game = Board(stage);
        stage.Tap(button);
        game.ShootBall(game.EndPoint + new Vector2(0.5f, 1));
        stage.Seconds(0.9);
    });
}
