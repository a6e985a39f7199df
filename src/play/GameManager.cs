using System.Numerics;

namespace Zephra;

/// The level being played: its board, its balls and whose turn it is.
public sealed partial class GameManager : SingletonComponent<GameManager>, IFrame
{
    public enum STATE
    {
        NONE = -1,
        /// The only state in which the player may aim or use an item.
        CAN_INPUT,
        MOVE_BALL,
        MOVE_BLOCK,
        GAMECLEAR,
        GAMEOVER,
        UNDO,
        HAMMER,
        REVIVAL,
        STOPBALL,
        LASER,
        PREITEM,
        THUNDER,
        VIDEOITEM,
    }

    /// A block that must be broken ends the level below row 1 and is a warning below row 2.
    public const int GAMEOVER_HEIGHT = 0, WARNING_HEIGHT = 1;

    /// How many columns and rows fit at full size.
    const float FullWidth = 9, FullHeight = 14;

    /// Stars of a level that names no scores, as shares of 100 points a block.
    const float OneStar = 0.1f, TwoStars = 0.4f, ThreeStars = 0.86f;

    /// Seconds from one row to the next at a level's start.
    const float RowArrivesAfter = 0.04f;

    /// Made only with its play field: an empty one, made up for code that asks too early, would keep the real one out.
    internal GameManager() { }

    /// The base speed of play; fast forward replaces it for a while.
    public static float timeScale { get; set; } = 1;

    // ---- What the play page listens to ----

    /// Balls of the level, and extra ones.
    public event Action<int, int>? OnUpdateBallCount;

    /// Cleared with so many stars; or lost, then whether it's a record of the endless mode.
    public event Action<bool, int>? OnGameResult;

    /// Coins were won at a place; the action shows them on the counter once they have arrived.
    public event Action<Vector2, Action>? OnCoinAnimation;

    // ---- Parts of the play field ----

    public required SceneObject ballParent { get; init; }
    public required SceneObject blockParent { get; init; }
    public required SceneObject effectParent { get; init; }

    /// Where the player may aim.
    public required SceneObject touchArea { get; init; }
    public required Label ballText { get; init; }
    public required PlayHud hud { get; init; }
    public required GuideLine guideLine { get; init; }
    public required ShooterHandler shooterHandler { get; init; }
    public required WarningHandler warningHandler { get; init; }
    public required JoystickHandler joystickHandler { get; init; }
    public required GameStartWidget gameStart { get; init; }
    public required ReadyBoosterEffectHandler readyBoosterEffectHandler { get; init; }
    public required StopBallHandler stopBallHandler { get; init; }
    public required TutorialHandler tutorialHandler { get; init; }
    public required BoosterHandler boosterHandler { get; init; }
    public required DoubleBallHandler doubleBallHandler { get; init; }
    public required HammerHandler hammerHandler { get; init; }
    public required LaserBallHandler laserBallHandler { get; init; }
    public required ThunderHandler thunderHandler { get; init; }
    public required ScoreHandler scoreHandler { get; init; }
    public required FastForwardHandler fastForwardHandler { get; init; }

    // ---- The level ----

    STATE state;
    int turnLocks;

    /// What is played, and by which rules.
    public GameMode Mode { get; internal set; } = GameMode.Of(GAME_MODE.NORMAL);
    public LevelData? currentLevelData { get; private set; }
    public int currentLevelIndex { get; private set; } = -1;
    public int turnCount { get; set; }
    public int warningCount { get; private set; }
    public bool isKeyLevel { get; private set; }
    public bool isItemUsed { get; set; }

    /// The number of the next revival.
    public int revivalCount { get; set; } = 1;
    public int watchVideoCount { get; set; }
    public bool isRevivalUsed { get; set; }

    /// All chance of the play field. Seeded, a level plays the same again.
    public Random Random { get; set; } = new();

    public STATE State
    {
        get => state;
        set
        {
            state = value;
            joystickHandler.SetJoystick(value);
        }
    }

    /// While anybody holds it, the turn neither ends nor is judged. Several may hold it.
    public bool TurnLock => turnLocks > 0;
    public void HoldTurn() => turnLocks++;
    public void ReleaseTurn() => turnLocks = Math.Max(0, turnLocks - 1);

    /// Holds it while the steps run, also when they fail or are stopped.
    public void HoldTurn(IEnumerator<Wait> steps) => RunInSteps(CoHoldTurn(steps));

    IEnumerator<Wait> CoHoldTurn(IEnumerator<Wait> steps)
    {
        HoldTurn();
        try
        {
            while (steps.MoveNext()) yield return steps.Current;
        }
        finally
        {
            ReleaseTurn();
        }
    }

    public static void InitTimeScale() => Clock.Scale = timeScale = 1;

    protected override void Init()
    {
        items = [hammerHandler, laserBallHandler, doubleBallHandler, thunderHandler];
        hud.Undo.ShowCost(UndoPrice);
        shooterHandler.Hide();
    }

    /// Starts a level. The one before must have been released.
    public void Init(LevelData level, StartGifts gifts = default, GameMode? mode = null)
    {
        mode ??= GameMode.Current;
        bool isSameLevel = (mode, level.index) == (Mode, currentLevelIndex);
        Mode = mode;
        currentLevelData = level;
        currentLevelIndex = level.index;
        turnLocks = 0;
        if (SolverManager.IsActive) Clock.Scale = timeScale;
        else InitTimeScale();
        gameStart.Owner.Active = false;
        KzSoundHelper.Play("start");
        itemBallCount = moveballCount = returnedballCount = copyBallCount = videoBallCount = 0;
        turnCount = 0;

        guideLine.Init();
        foreach (var item in items) item.Init(level.index);
        State = STATE.CAN_INPUT;
        touchArea.Active = true;
        warningHandler.Close();
        joystickHandler.Init();
        fastForwardHandler.Init();
        stopBallHandler.Init();

        CreateBoard(level);
        boosterHandler.Init(level.tiles.Count(tile => tile.type == TileType.BOOSTER), isSameLevel);
        MakeBallParticleInfo();
        CreateBalls(level);
        InitScore(level);

        tutorialHandler.CheckTutorial(level.index + 1);
        if (!tutorialHandler.IsTutorial && !Array.Exists(items, item => item.IsFree)) PlayGameStart();
        shooterHandler.Init(endPoint);
        UpdateBallCount(BallList.Count);
        SetBlockBG(true);
        if (!SolverManager.IsActive) LetRowsArrive();
        HoldTurn(CoUsePreItem(gifts));
    }

    void LetRowsArrive()
    {
        CBlock[] shown = [.. Blocks.OfType<CBlock>().Where(block => block is { IsRemove: false, IsHide: false })];
        int lowest = shown.Min(block => (int?)block.Height) ?? 0;
        foreach (var block in shown) block.Arrive((block.Height - lowest) * RowArrivesAfter);
    }

    void InitScore(LevelData level)
    {
        int all = 100 * RemoveBlocks.Count;
        if ((level.star1, level.star2, level.star3) == default)
            scoreHandler.Init((int)(all * OneStar), (int)(all * TwoStars), (int)(all * ThreeStars));
        else
            scoreHandler.Init(level.star1, level.star2, level.star3);
    }

    public void PlayGameStart()
    {
        gameStart.SetStartText();
        gameStart.Owner.Active = true;
    }

    /// Ends the level and gives back all that came from the pool.
    public void Release()
    {
        Clock.Scale = timeScale;
        StopRoutines();
        moveBallTask = stopBallTask = checkTask = null;
        warningCount = watchVideoCount = removeCount = firstShot = 0;
        revivalCount = 1;
        isRevivalUsed = isKeyLevel = isItemUsed = isPaused = false;
        warningHandler.Close();
        guideLine.Release();
        shooterHandler.Hide();
        foreach (var effect in effectParent.Children) Pool.Abandon(effect);
        ReleaseBoard();
        ReleaseBalls();
    }

    /// A pooled effect of the play field. It gives itself back.
    public SceneObject ShowEffect(string item, Vector2 place, float rotation = 0)
    {
        var effect = Pool.GetItem(item, effectParent);
        effect.WorldPosition = place;
        effect.Rotation = rotation;
        return effect;
    }
}
