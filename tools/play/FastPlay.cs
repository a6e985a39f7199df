using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Runs the game as fast as the computer can: with many physics steps per frame, and without drawing.</summary>
static class FastPlay
{
    const float Speed = 10;
    const double FrameSeconds = 0.1;

    /// <summary>A mode without tutorials and gifts, which holidays have.</summary>
    public const GAME_MODE QuietMode = GAME_MODE.SUMMER;

    /// <summary>If the player would have to wait for more seconds than this, the game counts as hanging.</summary>
    const int Forever = 600;

    /// <summary>Begins a new run of the game with nothing but the play field.</summary>
    public static GameManager Begin(int seed)
    {
        new Stage();
        Startup.Register();
        TutorialHandler.DidShowBoosterTutorial2 = true;
        PlayField.Build().SetParent(null);
        GameManager.Instance.Random = new(seed);
        return GameManager.Instance;
    }

    /// <summary>Starts a level, and runs until the player's first turn. Gifts come before that.</summary>
    public static void Start(LevelData level, GAME_MODE mode = QuietMode, params ReadyBooster[] boosters)
    {
        GameManager.Instance.Init(level, mode: mode, boosters: boosters);
        Until(() => !GameManager.Instance.TurnLock);
        UntilTurn();
    }

    /// <summary>Runs until it's the player's turn, or until the level is over.</summary>
    public static int UntilTurn() => Until(() =>
        GameManager.Instance.State is GameManager.STATE.CAN_INPUT or GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER);

    /// <summary>
    /// Runs until a condition holds, and returns how many seconds a player would have waited. Animations that a player can speed up are
    /// sped up.
    /// </summary>
    public static int Until(Func<bool> condition, int atMost = Forever)
    {
        for (int seconds = 0; seconds < atMost; seconds++)
        {
            if (condition()) return seconds;
            // The game only sets its speed when it changes.
            if (Clock.Scale < Speed) Clock.Scale *= Speed;
            Loop.Frame(FrameSeconds);
        }
        return atMost < Forever ? atMost : throw new TimeoutException($"hangs in {GameManager.Instance.State}");
    }
}
