namespace Zephra;

/// <summary>The controls around the board: pause, level, score and rubies above it; the aiming slider and the helpers below it.</summary>
public sealed class PlayHud : Component, IFrame
{
    const float CalmAlpha = 0.4f, CalmSeconds = 0.3f;

    readonly SceneObject screen = new("hud", Canvas.Width, Canvas.Height) { Scale = new(1 / Canvas.PerUnit) };
    readonly Fade[] helpers;
    bool areHelpersCalm;

    public PlayHud()
    {
        screen.Add(this);
        Pause = screen.TileButton("btnPause", "ic_pause", 14, 19, 78, 84, _ => { });
        LevelInfo = screen.Text("", 104, 18, 364, 38, 27, Tone.Ink);
        LevelInfo.Style = LevelInfo.Style with { OutlineWidth = 0.1f };
        Score = new(screen);
        Coins = screen.Counter("icon_ruby", 490, 39, 132);

        var items = Bar("items");
        Hammer = new(items, "btnHammer", "icon_hammer", 62);
        Laser = new(items, "btnLaser", "icon_crosslaser", 170);
        DoubleBall = new(items, "btnAddBall", "icon_doubleball", 470);
        Thunder = new(items, "btnThunder", "icon_thunder", 578);
        Hammer.Owner.Add(new Hint("HAMMER", HammerTutorialPopup.Text));
        Laser.Owner.Add(new Hint("LASER", LaserBallTutorialPopup.Text));
        DoubleBall.Owner.Add(new Hint("DOUBLE BALL", DoubleBallTutorialPopup.Text));
        Thunder.Owner.Add(new Hint("THUNDER", ThunderTutorialPopup.Text));
        var flight = Bar("flight");
        Undo = new(flight, "btnUndo", "ic_undo", 116, 204);
        StopBall = new(flight, "btnStopBall", "ic_recall", 524, 204, 46);
        StopBall.Button.CostsSomething = false;
        Undo.Owner.Add(new Hint("UNDO", "Takes this shot back."));
        StopBall.Owner.Add(new Hint("RECALL", "Calls all balls back at once."));

        Power = screen.Put(new("btnPower"), 266, 1019, 108, 108).Add(new PowerGauge());
        Joystick = new(screen, items, flight);
        Joystick.Owner.Add(new Hint("AIM", "Drag to aim, let go to shoot."));
        helpers = Array.ConvertAll((SceneObject[])[items, Power.Owner, Joystick.Owner], FadeEffect.FadeOf);
        new TapToSkip(screen);
    }

    /// <summary>
    /// Adds a bar for buttons. It's drawn over the other controls, so that they don't cover the tutorial's arrows above its buttons.
    /// </summary>
    SceneObject Bar(string name) => screen.Put(new(name) { Order = 1 }, 0, 1027, Canvas.Width, 100);

    /// <summary>Dims the controls below the board while the player doesn't need them.</summary>
    public void OnFrame()
    {
        var game = GameManager.Instance;
        bool isNeeded = !game.tutorialHandler.IsTeachingToShoot && !game.IsWon;
        if (areHelpersCalm == !isNeeded) return;
        areHelpersCalm = !isNeeded;
        foreach (var part in helpers) part.AlphaTo(isNeeded ? 1 : CalmAlpha, CalmSeconds);
    }

    public Button Pause { get; }
    public Label LevelInfo { get; }
    public ScoreHandler Score { get; }
    public Label Coins { get; }

    /// <summary>The helpers, which can be used before a shot.</summary>
    public ItemButton Hammer { get; }
    public ItemButton Laser { get; }
    public ItemButton DoubleBall { get; }
    public ItemButton Thunder { get; }

    /// <summary>The buttons that take the helpers' place while balls fly.</summary>
    public ItemButton Undo { get; }
    public ItemButton StopBall { get; }

    public PowerGauge Power { get; }
    public JoystickHandler Joystick { get; }
}
