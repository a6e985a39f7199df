using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Lets the game run as fast as the machine allows: many physics steps a frame, nothing drawn.</summary>
static class FastPlay
{
    const float Speed = 10;
    const double FrameSeconds = 0.1;

    /// <summary>In a yearly event's mode nobody is taught anything and no gifts come.</summary>
    public const GAME_MODE QuietMode = GAME_MODE.SUMMER;

    /// <summary>Whatever takes a player longer than this will never end.</summary>
    const int Forever = 600;

    /// <summary>A new world with nothing but the play field.</summary>
    public static GameManager Begin(int seed)
    {
        new Stage();
        Startup.Register();
        TutorialHandler.DidShowBoosterTutorial2 = true;
        PlayField.Build().SetParent(null);
        GameManager.Instance.Random = new(seed);
        return GameManager.Instance;
    }

    /// <summary>Up to the player's first turn, which comes after all gifts.</summary>
    public static void Start(LevelData level, GAME_MODE mode = QuietMode, params ReadyBooster[] boosters)
    {
        GameManager.Instance.Init(level, mode: mode, boosters: boosters);
        Until(() => !GameManager.Instance.TurnLock);
        UntilTurn();
    }

    /// <summary>Plays on until it's the player's turn, or the level is over.</summary>
    public static int UntilTurn() => Until(() =>
        GameManager.Instance.State is GameManager.STATE.CAN_INPUT or GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER);

    /// <summary>How many seconds a player would have waited until it was so. What he speeds up himself is over sooner.</summary>
    public static int Until(Func<bool> condition, int atMost = Forever)
    {
        for (int seconds = 0; seconds < atMost; seconds++)
        {
            if (condition()) return seconds;
            // The game sets the speed of play only when it changes.
            if (Clock.Scale < Speed) Clock.Scale *= Speed;
            Loop.Frame(FrameSeconds);
        }
        return atMost < Forever ? atMost : throw new TimeoutException($"hangs in {GameManager.Instance.State}");
    }
}
