/*
 * Shows moments of a level by running the real game and halting after a set time or once a
 * condition holds. Begin starts a level and returns at once, which lets an entry catch the arrival
 * of the blocks or the first explanations. Play, also reached through Level, goes on to close the
 * explanations and waits until the player may shoot, then returns the game for the entry to act
 * on. Both build the play field before they use GameManager.Instance, and both take level indexes
 * that count from 0.
 */
using System.Numerics;

namespace Zephra;

/// <summary>Gallery screens of a level in play.</summary>
static class PlayScreens
{
    public static readonly GalleryScreen[] All =
    [
        .. Moments("play-arrive", 0.15, 0.4, 0.7).Select(moment => new GalleryScreen(moment.Name, stage =>
        {
            // Begin does not wait, so the moment's seconds are measured from the start of the
            // level.
            Begin(24);
            stage.Seconds(moment.Seconds);
        })),
        .. Moments("play-first", 0.6, 2.2, 3.3).Select(moment => new GalleryScreen(moment.Name, stage =>
        {
            Begin(0);
            stage.Seconds(moment.Seconds);
        })),
        new("play-first-praise", stage =>
        {
            Begin(0);
            // The first wait lets the shot be accepted; the second lasts until another one is
            // allowed, when the volley is over.
            stage.Until(() => GameManager.Instance.MayShoot);
            GameManager.Instance.ShootBall(new(2, -1.2f));
            stage.Until(() => GameManager.Instance.MayShoot);
        }),
        new("play-start", stage => Level(stage, 24)),
        new("play-aim", stage =>
        {
            Level(stage, 24);
            // Without the release the shot is not fired, and the aim stays in view.
            stage.Drag(new(0, -1), new(1.5f, 1), release: false);
        }),
        new("play-volley", stage =>
        {
            Level(stage, 24);
            stage.Tap(new Vector2(1, 1));
            stage.Seconds(1.2);
        }),
        new("play-balls", stage =>
        {
            // The level gets as many balls as there are sprites, so that the loop below can dress
            // one ball in each. Balls is a property and builds its list anew at each use.
            var game = Play(stage, LittleLevel.Parse("normal 9/-/-/-/-/-/-/-/-/-/-", balls: Balls.Length, visibleHeight: 14, width: 9));
            game.ShootBall(new(1, 1));
            // All balls have to be in flight before the loop takes them over by index.
            stage.Until(() => game.moveballCount == Balls.Length);
            for (int i = 0; i < Balls.Length; i++)
            {
                game.BallList[i].Show(Balls[i]);
                game.BallList[i].Trail.Clear();
                // Lays the balls out in rows of five, 1.1 apart; the division drops the remainder.
                // Index 7 falls in column 2 of row 1, at x = 2.2 - 2.7 = -0.5 and y = 1.1 - 3.5 =
                // -2.4.
                game.BallList[i].Position = new(i % 5 * 1.1f - 2.7f, i / 5 * 1.1f - 3.5f);
                game.BallList[i].Move(Vector2.Normalize(new(1, 2)));
            }
            stage.Seconds(0.12);
        }),
        new("play-cheer", stage =>
        {
            var game = Level(stage, 24);
            // Indexes 0 to 5 are used directly, so the chosen level must begin with at least six
            // blocks.
            for (int i = 0; i < 6; i++) game.RemoveBlocks[i].HitBlock(default);
            for (int i = 0; i < 6; i++) game.RemoveBlocks[i].RemoveBlock(true);
            stage.Seconds(0.4);
        }),
        .. Moments("play-last-hit", 0.15, 0.6, 2)
            .Select(moment => new GalleryScreen(moment.Name, stage => BreakAll(stage, moment.Seconds))),
        new("play-home", stage =>
        {
            BreakAll(stage, 0.5);
            GameManager.Instance.CallBallsHome();
            stage.Seconds(0.4);
        }),
        new("play-warning", stage =>
        {
            // The blocks move down until one is at or below the warning height. The check comes
            // before each move, so a level that starts that low is not moved.
            var game = Level(stage, 24);
            while (!game.RemoveBlocks.Exists(block => block.Height <= GameManager.WARNING_HEIGHT)) game.MoveBlocks();
            // No shot was fired, so the state is checked by hand after the moves.
            game.CheckGameState(0);
            stage.Seconds(0.5);
        }),
        new("play-hard", stage => Begin(stage, LevelType.HARD)),
        new("play-superhard", stage => Begin(stage, LevelType.SUPERHARD)),
        new("play-rocket", stage =>
        {
            Level(stage, 24).GetVideoItem("rocket");
            stage.Seconds(0.5);
        }),
        new("play-revival", stage =>
        {
            Level(stage, 24).Revival(3, useThunder: false, usePowerBalls: false);
            stage.Seconds(0.15);
        }),
        new("play-fast", stage =>
        {
            Level(stage, 24);
            stage.Tap(new Vector2(2.8f, -3.8f));
            // The speed-up begins at a time that depends on the flight, so the clock's scale is
            // watched instead of waiting a fixed time.
            stage.Until(() => Clock.Scale > 1);
            stage.Seconds(0.5);
        }),
    ];

    /// <summary>The sprites of all balls in flight, those of boosters and helpers first.</summary>
    static string[] Balls =>
    [
        "obj_ball_laser", "obj_ball_power", "obj_img_ball_flame", "obj_ball_bubble",
        .. Root.Data.starQuest.quests.Select(ball => ball.spriteName),
    ];

    /// <summary>
    /// Numbers the entries from 1: "play-arrive" with 0.15, 0.4 and 0.7 gives "play-arrive-1" to
    /// "play-arrive-3". Each starts its level afresh instead of continuing the one before.
    /// </summary>
    static IEnumerable<(string Name, double Seconds)> Moments(string name, params double[] seconds) =>
        seconds.Select((time, i) => ($"{name}-{i + 1}", time));

    /// <summary>Breaks all blocks while balls are flying.</summary>
    static void BreakAll(Stage stage, double seconds)
    {
        var game = Level(stage, 24);
        game.ShootBall(new(1, 1));
        stage.Seconds(1.2);
        // Runs over a copy, because removing blocks may change the list during the loop.
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(true);
        stage.Seconds(seconds);
    }

    /// <summary>Starts the first level of a type.</summary>
    static void Begin(Stage stage, LevelType type)
    {
        // FindIndex returns -1 if the pack has no level of this type, and Begin then fails on the
        // index.
        Begin(Root.Data.pack.levelRecords.FindIndex(level => level.type == type));
        stage.Seconds(0.5);
    }

    public static void Begin(int index, params ReadyBooster[] boosters)
    {
        // Every type other than NORMAL gets the hard sky.
        Backdrop.WithoutPage = Root.Data.pack[index].type == LevelType.NORMAL ? Sky.Play : Sky.PlayHard;
        PlayField.Build().SetParent(null);
        ShowItems(GameManager.Instance.hud, index + 1);
        GameManager.Instance.Init(Root.Data.pack[index], boosters: boosters);
    }

    /// <summary>Starts a level, and waits until the player may shoot.</summary>
    static GameManager Level(Stage stage, int index) => Play(stage, Root.Data.pack[index]);

    public static GameManager Play(Stage stage, LevelData level, params ReadyBooster[] boosters)
    {
        Backdrop.WithoutPage = Sky.Play;
        PlayField.Build().SetParent(null);
        var game = GameManager.Instance;
        // The fixed seed has to be set before Init, so that whatever the level draws at random
        // comes out the same in each run.
        game.Random = new(1);
        game.Init(level, boosters: boosters);
        ShowItems(game.hud, level.index + 1);
        // The condition does work of its own: each time it is asked, it closes what is open, until
        // a pass finds nothing left. This copes with explanations that follow one another.
        stage.Until(() => CloseExplanations(game));
        stage.Seconds(0.1);
        stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        return game;
    }

    /// <summary>Closes the level's explanations. Returns whether there are none left.</summary>
    static bool CloseExplanations(GameManager game)
    {
        PopupManager.CloseImmediate();
        if (game.tutorialHandler.IsTutorial) game.tutorialHandler.OnEscape();
        // A popup that is still coming or going counts as well, since CurrentPopup alone may be
        // null between two explanations.
        return PopupManager.CurrentPopup == null && !PopupManager.IsChanging;
    }

    static void ShowItems(PlayHud hud, int level)
    {
        hud.LevelInfo.Say(new("LEVEL - {0}", level));
        // Sets just the number on display; the wallet keeps its amount.
        hud.Coins.SetNumber(1250);
    }
}
