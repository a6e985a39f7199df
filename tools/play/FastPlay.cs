using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Runs the game as fast as the computer can: with many physics steps per frame, and without drawing.</summary>
static class FastPlay
{
    /// <summary>The mode of the summer event, which has neither tutorials nor gifts.</summary>
    public const GAME_MODE QuietMode = GAME_MODE.SUMMER;

    const float Speed = 10;
    const double FrameSeconds = 1.0 / Speed; // each frame is a second for the player

    /// <summary>The game counts as hanging when a player would have waited for this long.</summary>
    const int HangSeconds = 600;

    /// <summary>Begins a new run of the game with nothing but the play field.</summary>
    public static GameManager Begin(int seed)
    {
        _ = new Stage();
        Startup.Register();
        TutorialHandler.DidShowBoosterTutorial2 = true;
        PlayField.Build().SetParent(null);
        GameManager.Instance.Random = new(seed);
        return GameManager.Instance;
    }

    /// <summary>Starts a level, and runs until the player's first turn. In some modes, gifts come before this turn.</summary>
    public static void Start(LevelData level, GAME_MODE mode = QuietMode, params ReadyBooster[] boosters)
    {
        GameManager.Instance.Init(level, mode: mode, boosters: boosters);
        Until(() => !GameManager.Instance.TurnLock);
        UntilTurn();
    }

    /// <summary>
    /// Runs until it's the player's turn, or until the level is over. Returns how many seconds a player would have waited.
    /// </summary>
    public static int UntilTurn() => Until(() =>
        GameManager.Instance.State is GameManager.STATE.CAN_INPUT or GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER);

    /// <summary>
    /// Runs until a condition holds, or until the time limit is reached. Returns how many seconds a player would have waited. The game's
    /// own fast-forward makes this time shorter.
    /// </summary>
    public static int Until(Func<bool> condition, int atMost = HangSeconds)
    {
        for (int seconds = 0; seconds < atMost; seconds++)
        {
            if (condition()) return seconds;
            // The game sets the scale only when its own speed changes, so the scale may already be multiplied.
            if (Clock.Scale < Speed) Clock.Scale *= Speed;
            Loop.Frame(FrameSeconds);
        }
        return atMost < HangSeconds ? atMost : throw new TimeoutException($"hangs in {GameManager.Instance.State}");
    }
}
