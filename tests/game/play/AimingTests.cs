/*
 * Plays out how a shot is aimed and fired with the pointer on the board, with the slider below it
 * and with the keyboard. Every test instance has its own board, on which stage.Drag, Tap and Press
 * act as the player. A shot shows as a change of state from CAN_INPUT to MOVE_BALL, and its angle
 * is read from the first ball's velocity. A drag with release: false leaves the pointer down, so a
 * test can look at the aim or carry it on.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class AimingTests
{
    readonly TestBoard board = new("normal 9");

    /// <summary>
    /// Counts degrees anticlockwise from the right: 90 is straight up, and 5 and 175 are the
    /// flattest shots to either side.
    /// </summary>
    static float AngleOf(Vector2 direction) => MathF.Round(MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI, 1);

    /// <summary>The balls of a flat shot would fly from wall to wall for ever.</summary>
    [Theory]
    [InlineData(1, 1, 45)]
    [InlineData(1, 0.05f, 5)]
    [InlineData(1, -1, 5)]
    [InlineData(-1, 0, 175)]
    [InlineData(0, -1, 90)]
    public void Shots_are_never_flat(float right, float up, float angle) =>
        Assert.Equal(angle, AngleOf(board.Game.GetDirection(board.Game.EndPoint + new Vector2(right, up))));

    /// <summary>
    /// What counts is the height at which the pointer is let go: 4.2 still shoots and 4.8 doesn't,
    /// -3.8 shoots and -4.2 doesn't. Being far to the side, as at x = 9, does no harm.
    /// </summary>
    [Theory]
    [InlineData(2, 4.2f, true)]
    [InlineData(-2.8f, -3.8f, true)]
    [InlineData(9, 1, true)]
    [InlineData(2, 4.8f, false)]
    [InlineData(-2.7f, 5.2f, false)]
    [InlineData(1, -4.2f, false)]
    [InlineData(-7, -4.2f, false)]
    public void Letting_go_above_or_below_the_board_shoots_nothing(float x, float y, bool isShot)
    {
        // The wide window leaves room beside the board for the points far to the left and right.
        View.Resize(1920, 1080);
        board.Stage.Drag(new(0, 1), new(x, y));
        Assert.Equal(isShot ? GameManager.STATE.MOVE_BALL : GameManager.STATE.CAN_INPUT, board.Game.State);
    }

    /// <summary>Who aims at a flat shot from beside the board easily gets below it for a moment.</summary>
    [Fact]
    public void Back_beside_the_board_the_shot_counts()
    {
        View.Resize(1920, 1080);
        board.Stage.Drag(new(0, 1), new(7, -4.2f), release: false);
        // Too low, the aim is off, but the press isn't over: moving up to -3.5 brings it back.
        Assert.False(board.Game.IsAiming);
        MoveAndRelease(new(7, -3.5f));
        Assert.Equal(GameManager.STATE.MOVE_BALL, board.Game.State);
    }

    /// <summary>The player presses on the scenery, on the title, just below the pause button, and on the tail of the dart.</summary>
    [Theory]
    [InlineData(-7, 2)]
    [InlineData(0, 5.3f)]
    [InlineData(-2.7f, 4.5f)]
    [InlineData(0, -4.03f)]
    public void An_aim_may_begin_anywhere(float x, float y)
    {
        View.Resize(1920, 1080);
        board.Stage.Drag(new(x, y), new(0, 1), release: false);
        Assert.True(board.Game.IsAiming);
        // The first drag was held to look at the aim; this one ends with a release, which fires.
        board.Stage.Drag(new(x, y), new(0, 1));
        Assert.Equal(GameManager.STATE.MOVE_BALL, board.Game.State);
    }

    [Fact]
    public void What_was_pressed_on_a_button_is_not_shot()
    {
        // The release is over the board, where it would shoot if the press had begun elsewhere.
        // The place of the press decides.
        board.Stage.Drag(board.Game.hud.Hammer.Owner.WorldCenter, new(0, 1));
        Assert.Equal(GameManager.STATE.CAN_INPUT, board.Game.State);
    }

    /// <summary>The player presses on the board while the gifts at the start of the level still arrive.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_press_before_the_turn_shoots_nothing_but_aims_at_once_if_held(bool isHeld)
    {
        var (game, stage) = (board.Game, board.Stage);
        var level = game.currentLevelData!;
        game.Release();
        game.Init(level);
        stage.Frames(6);
        // Makes sure that the press really comes before the turn, or the test would prove nothing.
        Assert.Equal(GameManager.STATE.PREITEM, game.State);
        // Start and end are the same point, so this is a press without any movement.
        stage.Drag(new(1, 1), new(1, 1), release: !isHeld);
        stage.Until(() => game.MayShoot);
        // Gives the game time to begin the aim, or to fire by mistake, before the state is read.
        stage.Frames(2);
        Assert.Equal((GameManager.STATE.CAN_INPUT, isHeld), (game.State, game.IsAiming));
    }

    SceneObject Slider => board.Game.hud.Joystick.Owner;

    /// <summary>Drags the slider from its middle.</summary>
    void Slide(Vector2 to, bool release = true) => board.Stage.Drag(Slider.WorldPosition, Slider.WorldPosition + to, release: release);

    [Theory]
    [InlineData(2.2f, 5)]
    [InlineData(-2.2f, 175)]
    public void The_slider_aims_to_its_side_and_shoots_when_it_is_let_go(float right, float angle)
    {
        Slide(new(right, 0));
        Assert.Equal(GameManager.STATE.MOVE_BALL, board.Game.State);
        // The state changes at once, but the ball's velocity is read after the next frames.
        board.Stage.Frames();
        Assert.Equal(angle, AngleOf(board.Game.BallList[0].Velocity));
    }

    [Fact]
    public void Let_go_beside_the_slider_nothing_is_shot_and_the_board_can_be_aimed_on_again()
    {
        Slide(new(1, 2));
        Assert.Equal(GameManager.STATE.CAN_INPUT, board.Game.State);
        // A shot from here proves that the abandoned slide has left no aim behind that blocks the
        // board.
        board.Stage.Tap(new Vector2(1, 1));
        Assert.Equal(GameManager.STATE.MOVE_BALL, board.Game.State);
    }

    [Fact]
    public void A_click_on_the_slider_shoots_where_it_points()
    {
        board.Stage.Tap(Slider.WorldPosition + new Vector2(2.2f, 0));
        board.Stage.Frames();
        Assert.Equal((GameManager.STATE.MOVE_BALL, 5), (board.Game.State, AngleOf(board.Game.BallList[0].Velocity)));
    }

    [Fact]
    public void The_arrow_keys_aim_with_the_slider_and_enter_shoots()
    {
        Focus.Current = Slider.Get<Slider>();
        // Each press turns the aim by one degree, so 30 presses lead from 90 to 60.
        for (int i = 0; i < 30; i++) board.Stage.Press(Key.Right);
        var shooter = board.Game.shooterHandler.imgShooter;
        // The dart's rotation is 0 when it points straight up, hence the 90.
        Assert.Equal(60, 90 + shooter.Rotation, tolerance: 1f);
        board.Stage.Press(Key.Tab);
        // Leaving the slider with Tab drops the aim without a shot and sets the dart upright.
        Assert.Equal((GameManager.STATE.CAN_INPUT, 0), (board.Game.State, shooter.Rotation));

        Focus.Current = Slider.Get<Slider>();
        // The slider has kept its 60 although the dart went back, so one step to the left gives 61
        // and not 91.
        board.Stage.Press(Key.Left);
        board.Stage.Press(Key.Enter);
        board.Stage.Frames();
        Assert.Equal((GameManager.STATE.MOVE_BALL, 61), (board.Game.State, AngleOf(board.Game.BallList[0].Velocity)));

        board.Stage.Press(Key.Left); // too early for the next shot
        Assert.Equal(Slider.Get<Slider>(), Focus.Current);
    }

    /// <summary>The buttons for undo and recall are below the window until balls fly.</summary>
    [Fact]
    public void Tab_stops_only_at_what_can_be_seen()
    {
        HashSet<Control> stops = [];
        // Presses Tab many times to collect the controls that take the focus; the set keeps each
        // of them once.
        for (int i = 0; i < 30; i++)
        {
            board.Stage.Press(Key.Tab);
            stops.Add((Control)Focus.Current!);
        }
        // Without this the check below would also pass if Tab never reached the slider.
        Assert.Contains(Slider.Get<Slider>()!, stops);
        Assert.All(stops, stop => Assert.True(View.Shows(stop.Owner.WorldCenter), stop.Owner.Path));
    }

    [Fact]
    public void Back_on_the_slider_the_shot_counts()
    {
        Slide(new(1, 2), release: false);
        MoveAndRelease(Slider.WorldPosition + new Vector2(1, 0));
        Assert.Equal(GameManager.STATE.MOVE_BALL, board.Game.State);
    }

    /// <summary>
    /// Ends a drag that was begun with release: false, so the pointer must already be down. The
    /// target is in world units and is converted to window pixels. The frames in between let the
    /// game see the new place before the release.
    /// </summary>
    void MoveAndRelease(Vector2 to)
    {
        var pixel = Vector2.Transform(to, View.ToWindow);
        Pointer.Move(pixel);
        board.Stage.Frames();
        Pointer.Release(pixel);
        board.Stage.Frames();
    }

    /// <summary>The player still holds the pointer down when the window disappears.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Minimising_the_window_shoots_nothing_and_ends_the_aim(bool isOnSlider)
    {
        if (isOnSlider) Slide(new(1, 0), release: false);
        else board.Stage.Drag(new(0, 0), new(1, 1), release: false);
        var shooter = board.Game.shooterHandler.imgShooter;
        // The aim has to be under way here, or the zero at the end would say nothing about Cancel.
        Assert.NotEqual(0, shooter.Rotation);
        Pointer.Cancel();
        board.Stage.Frames();
        Assert.Equal((GameManager.STATE.CAN_INPUT, 0), (board.Game.State, shooter.Rotation));
    }

    [Fact]
    public void While_balls_fly_other_buttons_are_in_reach()
    {
        var hud = board.Game.hud;
        board.Shoot(new(1, 0));
        board.Stage.Seconds(0.6);
        // The world's middle is at height 0, so anything below -HalfHeight is outside the window:
        // the hammer has made way for the buttons of the flying balls.
        Assert.True(hud.Hammer.Owner.WorldPosition.Y < -View.HalfHeight);
        board.Stage.Tap(hud.StopBall.Owner);
        Assert.Equal(GameManager.STATE.STOPBALL, board.Game.State);
        board.Stage.Seconds(1.5);
        Assert.Equal(GameManager.STATE.CAN_INPUT, board.Game.State);
        board.Stage.Tap(hud.Hammer.Owner);
    }
}
