namespace Zephra;

/// <summary>Explains new features on the board, at the main levels where they first appear. Levels count from 1.</summary>
public sealed class TutorialHandler : Component
{
    public const int FirstLevel = 1, BoosterTutorialLevel = 4, CoinBlockTutorialLevel = 16, GhostTutorialLevel = 71,
        RotBlockTutorialLevel = 86, TxtBlockTutorialLevel = 101;

    const string PulseId = "explained power tokens";

    /// <summary>The time for which the last sentence of the first level is shown.</summary>
    const float PraiseSeconds = 2;

    /// <summary>The scale up to which power tokens pulse while they're explained, and the time in which they grow or shrink.</summary>
    const float TokenPulse = 1.2f, TokenSeconds = 0.5f;

    internal static readonly int[] levels = [FirstLevel, BoosterTutorialLevel, CoinBlockTutorialLevel, GhostTutorialLevel,
        RotBlockTutorialLevel, TxtBlockTutorialLevel];

    static readonly Kept<bool> didShowBooster1 = new("SHOW_BOOSTER_TUTORIAL"), didShowBooster2 = new("SHOW_BOOSTER2_TUTORIAL");

    readonly Spotlight spotlight = new();
    readonly SceneObject dark, btnOk, btnBooster;
    readonly Label text;
    readonly ShotLesson lesson;
    readonly FoxSays fox;
    readonly PowerGauge gauge = new();

    Routine? firstLevel;

    /// <summary>Whether the current step is over, whether Escape can end it, and whether another explanation follows.</summary>
    bool isStepDone, canBackButton, hasNextDeviceTutorial;

    public TutorialHandler()
    {
        var screen = new SceneObject("tutorial", Canvas.Width, Canvas.Height) { this };
        screen.Scale = new(1 / Canvas.PerUnit);
        dark = new("dark", Canvas.Width / Canvas.PerUnit, Canvas.Height / Canvas.PerUnit) { spotlight };
        dark.Scale = new(Canvas.PerUnit); // the spotlight draws in world units, unlike the rest of the screen
        screen.Add(dark);
        text = screen.Text("", 60, 670, 520, 98, 29, Tone.Ink);
        lesson = new(screen);
        fox = new(screen);
        screen.Put(new("gauge") { gauge }, 266, 1019, 108, 108);
        btnOk = screen.Button("btnOk", "OK", 212, 790, 216, 96, 36, Tone.Leaf, _ => OnClickOK()).Owner;
        btnBooster = screen.PictureButton("btnBooster", "btn_power_full", 266, 1019, 108, 108, _ => OnClickBooster()).Owner;
        btnBooster.Picture("img_tutorial_arrow", 18, -96, 72, 88).Owner.Add(new BounceAnimation(Direction.Vertical, 10, 0.5f));
        Hide();
    }

    static GameManager Game => GameManager.Instance;

    public static bool DidShowBoosterTutorial1 { get => didShowBooster1.Value; set => didShowBooster1.Value = value; }
    public static bool DidShowBoosterTutorial2 { get => didShowBooster2.Value; set => didShowBooster2.Value = value; }

    public int CurrentLevel { get; private set; }

    /// <summary>Whether an explanation is in progress, even if a volley flies between two parts of it.</summary>
    public bool IsTutorial { get; private set; }

    /// <summary>Whether the player is being shown how to shoot, and needs nothing but the board.</summary>
    public bool IsTeachingToShoot => lesson.Owner.Active;

    /// <summary>Whether the explanation is hidden for the moment.</summary>
    public bool IsHide { get; private set; }

    /// <summary>Whether gifts at the start of the level have to wait until everything is explained.</summary>
    public bool NeedToWaitTutorialCloseForPreItem { get; private set; }

    /// <summary>Called at the start of a level.</summary>
    public void CheckTutorial(int level)
    {
        Release();
        if (!GameMode.Current.IsMain) return;
        CurrentLevel = level;
        switch (level)
        {
            case FirstLevel:
                firstLevel = Run(CoFirstLevel());
                break;
            case BoosterTutorialLevel when !DidShowBoosterTutorial1:
                DidShowBoosterTutorial1 = true;
                Tutorial_Booster();
                break;
            case CoinBlockTutorialLevel when Game.Blocks.Exists(block => block?.TT == TileType.COINADD):
                ExplainAtStart("<color=#F8D619>Claim gems</color> from removing <color=#F8D619>a gem brick!</color>", TileType.COINADD);
                break;
            case GhostTutorialLevel:
                ExplainAtStart("<color=#F8D619>A ghost</color> has 2 modes.\n<color=#F8D619>Aim at ghosts!</color>",
                    TileType.GO, TileType.GC);
                spotlight.IsLauncherLit = hasNextDeviceTutorial = true;
                break;
            case RotBlockTutorialLevel:
                ExplainAtStart("<color=#F8D619>A rotating brick</color> \nhelps changing the ball's angle.", TileType.ROT);
                break;
            case TxtBlockTutorialLevel:
                ExplainAtStart("<color=#F8D619>2x2 brick</color> changes its activated area!\n"
                    + "<color=#F8D619>Aim at only a brown brick.</color>", TileType.TXT);
                break;
        }
    }

    void Release()
    {
        firstLevel?.Stop();
        firstLevel = null;
        IsTutorial = IsHide = NeedToWaitTutorialCloseForPreItem = hasNextDeviceTutorial = false;
        Hide();
    }

    void Hide()
    {
        dark.Active = text.Owner.Active = lesson.Owner.Active = fox.Owner.Active = gauge.Owner.Active = false;
        btnOk.Active = btnBooster.Active = false;
    }

    void Say(string words, int step)
    {
        Begin(step);
        text.Owner.Active = true;
        text.Say(words);
    }

    void Begin(int step)
    {
        if (step > 0) ConnectionStepLogHelper.SendTutorial(CurrentLevel, step);
        IsTutorial = true;
        IsHide = false;
    }

    // ---- The first level ----

    IEnumerator<Wait> CoFirstLevel()
    {
        isStepDone = canBackButton = false;
        SayByFox("Tap and drag to\ncontrol the ball's direction!", step: 1);
        lesson.Owner.Active = true;
        while (!isStepDone) yield return Wait.Frame;
        if (Game.leftRemoveBlockCount > 0)
        {
            isStepDone = false;
            canBackButton = true;
            SayByFox("Perfect!\nNow break all the bricks!");
            for (float left = PraiseSeconds; left > 0 && !isStepDone; left -= Clock.GameDelta) yield return Wait.Frame;
        }
        Release();
    }

    void SayByFox(string words, int step = 0)
    {
        Begin(step);
        fox.Owner.Active = true;
        fox.Say(words);
    }

    /// <summary>Called when a volley starts.</summary>
    public void HideTutorial()
    {
        IsHide = true;
        Hide();
    }

    /// <summary>Called when the volley is back.</summary>
    public void NextTutorial()
    {
        isStepDone = true;
        if (!hasNextDeviceTutorial) return;
        hasNextDeviceTutorial = false;
        Explain("A ghost <color=#F8D619>changes the mode</color> on every turn.\nBreak it when it turns on!", 2, TileType.GO, TileType.GC);
    }

    // ---- Blocks that are lit until the player presses OK ----

    void ExplainAtStart(string message, params TileType[] kinds)
    {
        NeedToWaitTutorialCloseForPreItem = true;
        Explain(message, 1, kinds);
    }

    void Explain(string message, int step, params TileType[] kinds)
    {
        Say(message, step);
        spotlight.Lit = kinds;
        spotlight.IsLauncherLit = false;
        dark.Active = btnOk.Active = true;
    }

    public void OnClickOK()
    {
        KzSoundHelper.Play("btn");
        Close(hasNextDeviceTutorial);
    }

    /// <summary>Closes the current explanation. If no other one follows, the tutorial is over.</summary>
    void Close(bool hasNext)
    {
        Tween.Kill(PulseId);
        foreach (var block in Game.Blocks)
            if (block?.TT == TileType.BOOSTER) block.Owner.Scale = new(Game.BlockScale);
        Release();
        IsTutorial = IsHide = hasNextDeviceTutorial = hasNext;
    }

    /// <summary>
    /// Closes the explanation, if the player may skip it. Nobody can skip the first shot of the first level, or the first use of a full
    /// gauge.
    /// </summary>
    public void OnEscape()
    {
        if (btnBooster.Active) return;
        if (firstLevel == null) Close(hasNext: false);
        else isStepDone |= canBackButton;
    }

    // ---- Power balls ----

    public void Tutorial_Booster()
    {
        var tokens = Game.Blocks.Where(block => block is { TT: TileType.BOOSTER, IsRemove: false }).ToArray();
        Explain(tokens.Length > 0 ? "Collect <color=#F8D619>all power tokens</color>!\n"
                + "Power balls hit <color=#F8D619>3x3 bricks</color> at once."
            : "<color=#F8D619>Power tokens</color> fill this gauge.\nThis board has none right now.", 1, TileType.BOOSTER);
        gauge.Amount = Game.boosterHandler.Rate;
        gauge.Owner.Active = true;
        foreach (var block in tokens) block!.Owner.ScaleTo(TokenPulse * Game.BlockScale, TokenSeconds).BackAndForth().Id(PulseId);
    }

    /// <summary>Called when the gauge is full. Explains it the first time.</summary>
    public void CheckBooster2Tutorial()
    {
        if (DidShowBoosterTutorial2 || !GameMode.Current.IsForReal) return;
        DidShowBoosterTutorial2 = true;
        Say("The gauge is full!\n<color=#F8D619>Tap it for power balls!</color>", step: 2);
        spotlight.Lit = [];
        dark.Active = btnBooster.Active = true;
    }

    void OnClickBooster()
    {
        Release();
        Game.boosterHandler.OnClickBooster();
    }
}
