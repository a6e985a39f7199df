/*
 * Checks when explanations appear, what they block, and when they close. The tests of real levels
 * share one play field, made in the constructor: Begin loads a level into it, and the test then
 * taps, shoots or presses escape and looks at the TutorialHandler and the state of the game. The
 * gauge test builds a TestBoard of its own instead. Time moves only through the Stage, so each
 * wait stands for what the player would see by then.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class TutorialTests
{
    readonly Stage stage = BeginAnew();
    readonly GameManager game;

    /// <summary>
    /// The stage field is set before this body runs. The game is read last, after the play field
    /// has been built.
    /// </summary>
    public TutorialTests()
    {
        Root.Reload();
        Startup.Register();
        PlayField.Build().SetParent(null);
        game = GameManager.Instance;
    }

    /// <summary>
    /// Asked from the game on each use, so it can't point to an older handler after Begin.
    /// </summary>
    TutorialHandler Tutorial => game.tutorialHandler;

    /// <summary>
    /// Levels count from 1 but the pack from 0, so level 16 is pack[15]. Release clears the last
    /// level first, and the half second lets an explanation open.
    /// </summary>
    void Begin(int level, GAME_MODE mode = GAME_MODE.NORMAL)
    {
        game.Release();
        game.Init(Root.Data.pack[level - 1], mode: mode);
        stage.Seconds(0.5);
    }

    void UntilInput() => stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);

    /// <summary>Gifts and helpers wait until the player has closed the explanation.</summary>
    [Theory]
    [InlineData(16)]
    [InlineData(86)]
    [InlineData(101)]
    public void New_blocks_are_explained_each_time(int level)
    {
        // The second round shows that reading an explanation once doesn't keep it from coming
        // again.
        for (int i = 0; i < 2; i++)
        {
            Begin(level);
            Assert.True(Tutorial is { IsTutorial: true, NeedToWaitTutorialCloseForPreItem: true });
            // The hammer must not react while the explanation is open.
            game.OnClickHammer();
            Assert.NotEqual(GameManager.STATE.HAMMER, game.State);
            stage.Tap("btnOk");
            Assert.False(Tutorial.IsTutorial);
            stage.Frames(2);
            Assert.Equal(GameManager.STATE.PREITEM, game.State);
        }
        Begin(level, GAME_MODE.EXTREMELEVEL);
        Assert.False(Tutorial.IsTutorial);
    }

    /// <summary>At a low frame rate, both clicks come within one frame, and the slider is below the button.</summary>
    [Fact]
    public void A_double_click_on_an_explanation_does_not_shoot()
    {
        Begin(16);
        // A point in the upper part of the button, converted from the world to the window, since
        // the pointer works in window coordinates.
        var button = Vector2.Transform(World.Find("btnOk")!.WorldCenter + new Vector2(0, 0.4f), View.ToWindow);
        for (int i = 0; i < 2; i++)
        {
            Pointer.Press(button);
            Pointer.Release(button);
        }
        stage.Frames(5);
        // No volley is out, so the second click hasn't gone through to the board.
        Assert.True(game.IsVolleyBack);
    }

    [Fact]
    public void The_first_level_shows_how_to_aim_until_the_first_volley_is_back()
    {
        Begin(1);
        UntilInput();
        // Escape doesn't end this one: it is still shown three seconds later.
        Tutorial.OnEscape();
        stage.Seconds(3);
        Assert.True(Tutorial is { IsTutorial: true, IsHide: false });
        game.ShootBall(new(0, 1));
        // During the volley it is only hidden. It shows once more when the balls are back and ends
        // by itself about two seconds later.
        Assert.True(Tutorial.IsHide);
        stage.Until(() => !Tutorial.IsHide);
        Assert.True(Tutorial.IsTutorial);
        stage.Seconds(2.2);
        Assert.False(Tutorial.IsTutorial);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Ghosts_are_explained_again_after_a_volley(bool isRead)
    {
        Begin(71);
        if (isRead) stage.Tap("btnOk");
        else Tutorial.OnEscape();
        stage.Seconds(0.1);
        UntilInput();
        game.ShootBall(new(2, 1));
        stage.Seconds(0.5);
        game.StopAllBall();
        UntilInput();
        // Only an explanation closed with its button comes again after the volley. One left with
        // escape stays away.
        Assert.Equal(isRead, Tutorial is { IsTutorial: true, IsHide: false });
    }

    /// <summary>The gauge is explained only once: as soon as the player can use it for the first time.</summary>
    [Fact]
    public void A_full_gauge_is_explained_when_it_can_be_used()
    {
        // The flag is static and may have been set by another test, which would keep the
        // explanation from opening.
        TutorialHandler.DidShowBoosterTutorial2 = false;
        var board = new TestBoard("normal 9/booster 1", balls: 2);
        board.Shoot();
        board.Stage.Until(() => board.Game.State != GameManager.STATE.MOVE_BALL);
        // The volley is over, but the gauge can't be used before the game takes input, so nothing
        // may open yet.
        Assert.False(board.Game.tutorialHandler.IsTutorial);
        board.Stage.Until(() => board.Game.State == GameManager.STATE.CAN_INPUT);
        Assert.True(board.Game.tutorialHandler.IsTutorial);
        board.Stage.Tap("btnBooster");
        Assert.True(board.Game.boosterHandler.IsUseBooster);
        Assert.All(board.Game.BallList, ball => Assert.Equal(BallType.BOOSTER, ball.Type));
        board.Play();
        // The boost lasts for one volley and uses up the gauge.
        Assert.False(board.Game.boosterHandler.IsUseBooster || board.Game.boosterHandler.HasBooster);
    }
}
