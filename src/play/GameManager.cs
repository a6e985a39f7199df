using System.Numerics;

namespace Zephra;

/// <summary>The level in play: its board, its balls, and whose turn it is.</summary>
public sealed partial class GameManager : SingletonComponent<GameManager>, IFrame
{
    public enum STATE
    {
        NONE = -1,
        /// <summary>The only state in which the player may aim or use a helper.</summary>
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

    /// <summary>The row in which a block to break ends the level, and the row in which it causes a warning.</summary>
    public const int GAMEOVER_HEIGHT = 0, WARNING_HEIGHT = 1;

    /// <summary>The number of columns and rows that fit at full size.</summary>
    const float FullWidth = 9, FullHeight = 14;

    /// <summary>The scores for stars in levels that don't define them, as shares of 100 points per block.</summary>
    const float OneStar = 0.1f, TwoStars = 0.4f, ThreeStars = 0.86f;

    /// <summary>When a level starts, the time between the arrival of two rows.</summary>
    const float RowIntervalSeconds = 0.04f;

    /// <summary>
    /// Internal, so that the base class can't create a play field by itself. Code that asks for the play field too early would get an empty
    /// one, and the real one would be destroyed as a duplicate.
    /// </summary>
    internal GameManager() { }

    /// <summary>The normal speed of play, as a factor. Fast forward replaces it for a while.</summary>
    public static float timeScale { get; set; } = 1;

    // ---- What the play page listens to ----

    /// <summary>
    /// Raised with the two numbers beside the launch point: the player's own balls, and extra ones from boosters, gifts and videos.
    /// </summary>
    public event Action<int, int>? OnUpdateBallCount;

    /// <summary>
    /// Raised at the end of a level, with whether it was cleared and the number of stars. In the endless mode, the first value says whether
    /// there's a new record.
    /// </summary>
    public event Action<bool, int>? OnGameResult;

    /// <summary>Raised when the player's number of rubies may have changed.</summary>
    public event Action? OnUpdateCoin;

    /// <summary>
    /// Raised when a block has paid rubies, with its position and an action that updates the counter. Call the action when the rubies have
    /// arrived there.
    /// </summary>
    public event Action<Vector2, Action>? OnCoinAnimation;

    // ---- Parts of the play field ----

    public required SceneObject ballParent { get; init; }
    public required SceneObject blockParent { get; init; }
    public required SceneObject effectParent { get; init; }

    /// <summary>The area in which the pointer can aim.</summary>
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

    /// <summary>The level in progress. After its end, the last one.</summary>
    public LevelInProgress Play { get; private set; } = new(GAME_MODE.NORMAL);
    public LevelData? currentLevelData => Play.Level;
    public int currentLevelIndex => Play.Level?.index ?? -1;

    /// <summary>The source of all random numbers on the play field. With the same seed, a level plays the same again.</summary>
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

    /// <summary>
    /// Whether the turn is held: it doesn't end, and the level is neither won nor lost. Several callers can hold it at the same time.
    /// </summary>
    public bool TurnLock => turnLocks > 0;
    public void HoldTurn() => turnLocks++;
    public void ReleaseTurn() => turnLocks = Math.Max(0, turnLocks - 1);

    /// <summary>Holds the turn until a routine ends, even if the routine fails or is stopped.</summary>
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

    /// <summary>Starts a level, by default in the normal mode. The level before it must have been released.</summary>
    public void Init(LevelData level, StartGifts gifts = default, GameMode? mode = null, params ReadyBooster[] boosters)
    {
        mode ??= GAME_MODE.NORMAL;
        bool isSameLevel = (mode, level.index) == (Play.Mode, currentLevelIndex);
        Play = LevelInProgress.Begin(mode, level, boosters);
        turnLocks = itemBallCount = moveballCount = returnedballCount = videoBallCount = 0;
        Clock.Scale = timeScale = mode.Speed;
        gameStart.Owner.Active = false;
        KzSoundHelper.Play("start");

        guideLine.Init();
        foreach (var item in items) item.Init(level.index);
        State = STATE.CAN_INPUT;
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
        if (mode.IsWatched) LetRowsArrive();
        HoldTurn(CoUsePreItem(gifts));
    }

    void LetRowsArrive()
    {
        CBlock[] shown = [.. Blocks.OfType<CBlock>().Where(block => block is { IsRemove: false, IsHide: false })];
        int lowest = shown.Min(block => (int?)block.Height) ?? 0;
        foreach (var block in shown) block.Arrive((block.Height - lowest) * RowIntervalSeconds);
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

    /// <summary>Ends the level and returns its blocks, balls and effects to the pool.</summary>
    public void Release()
    {
        Clock.Scale = timeScale;
        StopRoutines();
        moveBallTask = stopBallTask = checkTask = null;
        pauses = 0;
        warningHandler.Close();
        guideLine.Release();
        shooterHandler.Hide();
        foreach (var effect in effectParent.Children) Pool.Abandon(effect);
        ReleaseBoard();
        ReleaseBalls();
        LevelInProgress.End();
    }

    /// <summary>Shows a pooled effect, which returns itself to the pool.</summary>
    public SceneObject ShowEffect(string item, Vector2 place, float rotation = 0)
    {
        var effect = Pool.GetItem(item, effectParent);
        effect.WorldPosition = place;
        effect.Rotation = rotation;
        return effect;
    }
}
