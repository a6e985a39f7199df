/*
 * Draws the helpers, power balls, boosters and explanations in the states a player meets during a
 * level. Most screens start from `Board`, which fills the wallet and sets up the same small board,
 * or from `Main`, which starts a real level. They then tap, shoot or aim through the stage and
 * stop it after a chosen time, so the seconds decide which moment of an animation is seen. `Item`
 * makes several such moments from one tap, and `Shoot` and `Volley` add a volley.
 */
using System.Numerics;

namespace Zephra;

/// <summary>Gallery screens of helpers, power balls, and the explanations on the board.</summary>
static class ItemScreens
{
    /// <summary>
    /// One string for each row, with cells separated by commas. A cell is a tile type and a number,
    /// and "-" is empty, the same notation as in `LittleLevel`. The rows differ in length: the
    /// first has 9 cells, the last 6.
    /// </summary>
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
        GalleryScreen.Popup("hammer-tutorial", () => ItemTutorialPopup.Open<HammerTutorialPopup>()),
        GalleryScreen.Popup("laser-tutorial", () => ItemTutorialPopup.Open<LaserBallTutorialPopup>()),
        GalleryScreen.Popup("double-tutorial", () => ItemTutorialPopup.Open<DoubleBallTutorialPopup>()),
        GalleryScreen.Popup("thunder-tutorial", () => ItemTutorialPopup.Open<ThunderTutorialPopup>()),
        new("item-free", stage =>
        {
            Main(stage, 9);
            stage.Press(Key.Escape);
            stage.Seconds(2.5);
        }),
        new("item-hint", stage =>
        {
            Board(stage);
            Rest(stage, "btnLaser");
        }),
        new("aim-hint", stage =>
        {
            Board(stage);
            Rest(stage, "joystick");
        }),
        new("undo-hint", stage =>
        {
            // The volley has been running for 0.6 seconds when the mouse moves to the button, and
            // for 1.6 when the picture is taken.
            Shoot(stage);
            Rest(stage, "btnUndo");
        }),
        new("recall-hint", stage =>
        {
            Shoot(stage);
            Rest(stage, "btnStopBall");
        }),
        new("item-locked", stage =>
        {
            var game = Board(stage);
            // Both handlers are locked before the tap, so the tap meets a locked hammer. The short
            // wait catches the answer to it.
            game.hammerHandler.SetLock(true);
            game.thunderHandler.SetLock(true);
            stage.Tap("btnHammer");
            stage.Seconds(0.3);
        }),
        new("power-full", stage =>
        {
            var game = Board(stage);
            game.boosterHandler.UpdateGauge();
            stage.Seconds(1.3);
        }),
        new("power-video", stage =>
        {
            var game = Board(stage);
            AdManager.Initialize();
            // Waits until a video can really be shown, since that isn't certain right after
            // `Initialize`.
            stage.Until(AdManager.IsPossibleToShowVideo);
            // The losses are counted for the level and mode being played, so `Init` comes first
            // and the two losses follow.
            FailRush.Init(game.currentLevelIndex, GameMode.Current);
            for (int i = 0; i < 2; i++) FailRush.IncreaseFailCount();
            // Starts the same level again, so that it begins with the two losses already counted.
            game.Release();
            game.Init(game.currentLevelData!);
            stage.Seconds(2);
        }),
        new("power-balls", stage =>
        {
            var game = Board(stage);
            // Marks the explanation of the power button as shown, so that it doesn't get in the
            // way of the tap below. The screen "explained-power" does the reverse.
            TutorialHandler.DidShowBoosterTutorial2 = true;
            game.boosterHandler.UpdateGauge();
            stage.Seconds(1.5);
            stage.Tap("btnPower");
            stage.Seconds(0.5);
            // The drag isn't released, so the aim is still held in the picture and no ball is
            // shot.
            stage.Drag(new(0, -1), new(0.7f, 0), release: false);
        }),
        .. new[] { 24, 119 }.Select(level => new GalleryScreen($"boosters-{level}", stage => Boosters(stage, level))),
        .. new[] { 0.25, 0.45, 0.8, 1.6, 2.2 }.Select(moment => new GalleryScreen($"boosters-used-{moment * 100:0}", stage =>
        {
            // All four boosters are used in the same start. The name of the screen has the moment
            // in hundredths of a second: 0.25 gives "boosters-used-25", drawn 0.75 seconds after
            // the tap.
            string[] names = ["trioball", "flameball", "bubbleball", "removeghost"];
            PlayScreens.Begin(70, [.. names.Select(ReadyBoosterManager.GetReadyBooster)]);
            stage.Tap("btnOk");
            stage.Seconds(0.5 + moment);
        })),
        .. new[] { 4, 16, 71, 86, 101 }.Select(level => new GalleryScreen($"explained-{level}", stage => Main(stage, level))),
        new("explained-power", stage =>
        {
            var game = Board(stage);
            TutorialHandler.DidShowBoosterTutorial2 = false;
            game.boosterHandler.UpdateGauge();
            game.CheckGameState(0);
            stage.Seconds(1.3);
        }),
    ];

    /// <summary>Shows the card of the popup before a level, with some of the boosters.</summary>
    static void Boosters(Stage stage, int level)
    {
        Wallet.LoadFromJson("""["flameball", 2]""");
        // `level` counts from 1 but the pack from 0, so level 24 is index 23, with 23 levels
        // cleared before it.
        Root.Data.gameData.record.currentLevelIndex = level - 1;
        var screen = Canvas.Screen("boosters", 1);
        screen.Card(176, 600, "").Say(CommonFunc.GetLevelInfoText(Root.Data.pack[level - 1], GAME_MODE.NORMAL));
        new LevelPreview(screen, 136, 260).Show(Root.Data.pack[level - 1], GAME_MODE.NORMAL);
        var row = screen.Put(new("row"), 0, 620, Canvas.Width, 100);
        string[] names = ["bubbleball", "flameball", "trioball", "add5ball"];
        for (int i = 0; i < names.Length; i++)
        {
            var booster = ReadyBoosterManager.GetReadyBooster(names[i]);
            // Selects the flameball alone, which is also the only booster the wallet has been
            // given.
            booster.IsUse = i == 1;
            // The four widgets are 113 apart, at 150, 263, 376 and 489. The empty action makes
            // taps do nothing.
            new ReadyBoosterWidget(row, booster, 150 + i * 113, _ => { }) { IsOpen = true }.Refresh();
        }
        screen.SetParent(null);
        stage.Seconds(1);
    }

    static GameManager Board(Stage stage)
    {
        // Fills the wallet before the game starts, so that the board finds the helpers already
        // there.
        Wallet.LoadFromJson("""["coin", 1250, "laser", 2, "thunder", 5]""");
        return BlockScreens.Board(stage, rows);
    }

    /// <summary>Starts a main level. Levels count from 1.</summary>
    static void Main(Stage stage, int level)
    {
        // Lets the explanation of the boosters appear, whatever an earlier screen has set.
        TutorialHandler.DidShowBoosterTutorial1 = false;
        PlayScreens.Begin(level - 1);
        stage.Seconds(1);
    }

    /// <summary>
    /// Each moment gets a screen of its own, which starts a new board and repeats the tap. The
    /// seconds therefore count from the tap and not from the moment before: "hammer-soon" is drawn
    /// 0.25 seconds after it.
    /// </summary>
    static IEnumerable<GalleryScreen> Item(string name, string button, params (string When, double Seconds)[] moments) =>
        moments.Select(moment => new GalleryScreen($"{name}-{moment.When}", stage =>
        {
            Board(stage);
            stage.Tap(button);
            stage.Seconds(moment.Seconds);
        }));

    static void Shoot(Stage stage)
    {
        var game = Board(stage);
        // The target is relative to where the balls start, so the direction stays the same
        // wherever that is: one unit along y for each half unit along x.
        game.ShootBall(game.EndPoint + new Vector2(0.5f, 1));
        stage.Seconds(0.6);
    }

    /// <summary>Moves the mouse over a button.</summary>
    public static void Rest(Stage stage, string button)
    {
        // The pointer works in window coordinates, so the button's centre in the world is
        // converted first. The button must exist, or this throws.
        Pointer.Move(Vector2.Transform(World.Find(button)!.WorldCenter, View.ToWindow));
        stage.Seconds(1);
    }

    static GalleryScreen Volley(string name, string button) => new(name, stage =>
    {
        var game = Board(stage);
        // The helper is chosen before the shot, so that it applies to this volley.
        stage.Tap(button);
        game.ShootBall(game.EndPoint + new Vector2(0.5f, 1));
        stage.Seconds(0.9);
    });
}
