using System.Numerics;

namespace Zephra;

/// <summary>The level being played: its board, its balls and whose turn it is.</summary>
public sealed partial class GameManager : SingletonComponent<GameManager>, IFrame
{
    public enum STATE
    {
        NONE = -1,
        /// <summary>The only state in which the player may aim or use an item.</summary>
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

    /// <summary>A block that must be broken ends the level below row 1 and is a warning below row 2.</summary>
    public const int GAMEOVER_HEIGHT = 0, WARNING_HEIGHT = 1;

    /// <summary>How many columns and rows fit at full size.</summary>
    const float FullWidth = 9, FullHeight = 14;

    /// <summary>Stars of a level that names no scores, as shares of 100 points a block.</summary>
    const float OneStar = 0.1f, TwoStars = 0.4f, ThreeStars = 0.86f;

    /// <summary>Seconds from one row to the next at a level's start.</summary>
    const float RowArrivesAfter = 0.04f;

    /// <summary>Made only with its play field: an empty one, made up for code that asks too early, would keep the real one out.</summary>
    internal GameManager() { }

    /// <summary>The base speed of play; fast forward replaces it for a while.</summary>
    public static float timeScale { get; set; } = 1;

    // ---- What the play page listens to ----

    /// <summary>Balls of the level, and extra ones.</summary>
    public event Action<int, int>? OnUpdateBallCount;

    /// <summary>Cleared with so many stars; or lost, then whether it's a record of the endless mode.</summary>
    public event Action<bool, int>? OnGameResult;

    /// <summary>The player may have other coins than before.</summary>
    public event Action? OnUpdateCoin;

    /// <summary>Coins were won at a place; the action shows them on the counter once they have arrived.</summary>
    public event Action<Vector2, Action>? OnCoinAnimation;

    // ---- Parts of the play field ----

    public required SceneObject ballParent { get; init; }
    public required SceneObject blockParent { get; init; }
    public required SceneObject effectParent { get; init; }

    /// <summary>Where the player may aim.</summary>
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

    /// <summary>The level in progress, and after its end the last one.</summary>
    public LevelInProgress Play { get; private set; } = new(GAME_MODE.NORMAL);
    public LevelData? currentLevelData => Play.Level;
    public int currentLevelIndex => Play.Level?.index ?? -1;

    /// <summary>All chance of the play field. Seeded, a level plays the same again.</summary>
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

    /// <summary>While anybody holds it, the turn neither ends nor is judged. Several may hold it.</summary>
    public bool TurnLock => turnLocks > 0;
    public void HoldTurn() => turnLocks++;
    public void ReleaseTurn() => turnLocks = Math.Max(0, turnLocks - 1);

    /// <summary>Holds it while the steps run, also when they fail or are stopped.</summary>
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

    /// <summary>Starts a level, a normal one unless told. The one before must have been released.</summary>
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

    /// <summary>Ends the level and gives back all that came from the pool.</summary>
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

    /// <summary>A pooled effect of the play field. It gives itself back.</summary>
    public SceneObject ShowEffect(string item, Vector2 place, float rotation = 0)
    {
        var effect = Pool.GetItem(item, effectParent);
        effect.WorldPosition = place;
        effect.Rotation = rotation;
        return effect;
    }
}
