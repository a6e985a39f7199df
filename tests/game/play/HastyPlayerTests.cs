/*
 * Clicks, drags and presses keys at awkward moments, to check that the game neither charges twice
 * nor shoots by mistake. Input goes through the stage or the pointer as a player's would, and
 * simulated seconds between two clicks decide whether the second one counts. The outcome is read
 * from the game's state and from the purse, which starts with 2 hammers and 500 coins.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

/// <summary>A player who clicks too early, and then clicks again.</summary>
public sealed class HastyPlayerTests
{
    readonly TestBoard board = new("normal 9, normal 9, normal 9 / -, normal 9, -", balls: 30);

    public HastyPlayerTests() => Wallet.LoadFromJson("""["hammer", 2, "coin", 500]""");

    GameManager Game => board.Game;
    Stage Stage => board.Stage;

    static (int Hammers, int Coins) Purse => (Wallet.GetItemCount("hammer"), Wallet.GetItemCount("coin"));

    [Theory]
    [InlineData(0.7)]
    [InlineData(1)]
    public void One_click_takes_the_shot_back(double seconds)
    {
        Stage.Tap(new Vector2(0.5f, 1));
        Stage.Seconds(seconds);
        Stage.Tap(Game.hud.Undo.Owner.WorldCenter); // wherever the button is on its way into view
        Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        // Taking the shot back costs 100 of the 500 coins and leaves no turn counted.
        Assert.Equal((0, 400), (Game.Play.turnCount, Purse.Coins));
    }

    /// <summary>The second click only counts after the first hammer has struck.</summary>
    [Theory]
    [InlineData(0.2, 400)]
    [InlineData(0.7, 300)]
    public void Another_hammer_for_rubies_takes_another_click(double apart, int left)
    {
        // Only the hammers are set to 0; the 500 coins from the constructor stay. Clicks 0.2
        // seconds apart buy one hammer and leave 400, clicks 0.7 seconds apart buy two and leave
        // 300.
        Wallet.LoadFromJson("""["hammer", 0]""");
        Stage.Tap("btnHammer");
        Stage.Seconds(apart);
        Stage.Tap(Game.hud.Hammer.Owner.WorldCenter);
        Assert.Equal((0, left), Purse);
    }

    /// <summary>The player must see first that the next hammer costs rubies.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Clicking_on_at_the_last_hammer_pays_for_no_other(bool isByKey)
    {
        var hammer = Game.hud.Hammer.Owner;
        Wallet.LoadFromJson("""["hammer", 1]""");
        if (isByKey) Focus.Current = hammer.Get<Button>();
        // The first click uses up the owned hammer and the second must cost nothing. The third
        // pays 100.
        for (int i = 0; i < 2; i++) Click();
        Assert.Equal((0, 500), Purse);
        Click();
        Assert.Equal((0, 400), Purse);

        void Click()
        {
            if (isByKey) Stage.Press(Key.Enter);
            else Stage.Tap(hammer.WorldCenter);
            Stage.Seconds(0.5);
        }
    }

    [Fact]
    public void The_shot_goes_where_the_button_was_let_go()
    {
        var (aim, elsewhere) = (Game.EndPoint + new Vector2(1, 1), Game.EndPoint + new Vector2(-2, 1));
        Stage.Drag(new(0, 1), aim, release: false);
        // Release and move both arrive before the next frame, so the game must remember where the
        // release was instead of reading the pointer's latest place.
        Pointer.Release(Vector2.Transform(aim, View.ToWindow));
        Pointer.Move(Vector2.Transform(elsewhere, View.ToWindow));
        Stage.Frames(2);
        var way = Game.BallList[0].Velocity;
        // The aim lies one unit aside and one up, a ratio of 1. Shooting at the later place would
        // give -2.
        Assert.Equal((GameManager.STATE.MOVE_BALL, 1), (Game.State, MathF.Round(way.X / way.Y, 2)));
    }

    /// <summary>The button disappears when it's pressed, as PLAY does before the player sees the board.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_on_a_button_that_is_gone_shoots_nothing_but_a_drag_aims(bool isOnSlider)
    {
        var play = new SceneObject("btnPlay", 200, 100) { new TouchArea(), new Button(button => button.Active = false) };
        var cover = Canvas.Screen("lobby", 50);
        cover.SetParent(null);
        cover.Add(play);
        // Here the second tap falls on the joystick that the button was covering, which could
        // shoot as well.
        if (isOnSlider) play.WorldPosition = Game.hud.Joystick.Owner.WorldPosition;
        var place = play.WorldCenter;
        Stage.Tap(place);
        Stage.Seconds(0.4);
        Stage.Tap(place);
        Assert.Equal(GameManager.STATE.CAN_INPUT, Game.State);
        // A slow drag from the same place must still shoot, so the place itself isn't blocked
        // after the tap.
        Stage.Drag(place, place + new Vector2(0.5f, 0), seconds: 0.6);
        Assert.Equal(GameManager.STATE.MOVE_BALL, Game.State);
    }
}
