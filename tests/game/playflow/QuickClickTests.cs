using System.Numerics;

namespace Zephra.Game.Tests;

/// <summary>Impatient players click too early and too often.</summary>
public sealed class QuickClickTests
{
    const int Level = 25;

    readonly GameFlow flow = new(Level);

    static GameManager Game => GameFlow.Game;

    static void Shoot() => Game.ShootBall(Game.EndPoint + Vector2.UnitY);

    /// <summary>Clicks at one place this number of times, with this number of seconds in between.</summary>
    void Click(Vector2 place, int times = 1, double apart = 0.2)
    {
        for (int i = 0; i < times; i++)
        {
            flow.Stage.Tap(place);
            flow.Stage.Seconds(apart);
        }
    }

    /// <summary>The player clicks from PLAY on, while the level still fades in.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.5)]
    [InlineData(1)]
    public void A_click_on_the_board_shoots_however_often_the_player_has_clicked_before(double apart)
    {
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        flow.Tap("btnPlay");
        flow.Stage.Until(() => GameFlow.Page == nameof(PlayPage));
        for (int clicks = 0; Game.State != GameManager.STATE.MOVE_BALL; clicks++)
        {
            Assert.InRange(clicks, 0, 50);
            Click(new(1, 1), apart: apart);
        }
    }

    /// <summary>The button starts the level, or closes a popup above the board.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.1)]
    [InlineData(0.15)]
    [InlineData(0.2)]
    [InlineData(0.25)]
    public void A_double_click_on_a_button_shoots_nothing(double apart)
    {
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        DoubleClick("btnPlay");
        flow.Stage.Until(() => GameFlow.Page == nameof(PlayPage) && Game.MayShoot);
        flow.Stage.Seconds(0.5);
        Assert.Equal(GameManager.STATE.CAN_INPUT, Game.State);
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        DoubleClick("btnPlay");
        flow.Await(null);
        flow.Stage.Seconds(0.5);
        Assert.Equal(GameManager.STATE.CAN_INPUT, Game.State);
        Game.tutorialHandler.Tutorial_Booster();
        flow.Stage.Seconds(0.5);
        DoubleClick("btnOk");
        flow.Stage.Seconds(0.5);
        Assert.Equal(GameManager.STATE.CAN_INPUT, Game.State);

        void DoubleClick(string button)
        {
            var place = Stage.Find(button).WorldCenter;
            Click(place, apart: apart);
            flow.Stage.Drag(place, place, seconds: 0.08);
        }
    }

    /// <summary>In one case, the player presses at the place of the button that has just ended the pause.</summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.5, true)]
    public void Pressing_the_board_right_after_a_pause_aims(double pause, bool isAtButton)
    {
        flow.Enter(Level);
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        var place = isAtButton ? Stage.Find("btnPlay").WorldCenter : new(0, 2);
        flow.Tap("btnPlay");
        flow.Stage.Seconds(pause);
        flow.Await(null);
        flow.Stage.Drag(place, place + Vector2.UnitX, release: false);
        Assert.True(Game.IsAiming);
    }

    /// <summary>In the shop, the question "quit?" covers the offers.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(0.5)]
    public void A_double_click_that_closes_a_popup_buys_nothing_below_it(double apart)
    {
        flow.CloseAll();
        flow.Stage.Tap(Stage.Find("CoinBar").WorldCenter);
        flow.Stage.Seconds(3);
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(QuitPopup));
        flow.Stage.Seconds(1.5);
        var close = Stage.Find("btnClose").WorldCenter;
        Click(close, apart: apart);
        Click(close - new Vector2(0, 0.45f)); // a price is there
        Assert.Equal(0, PurchaseManager.GetBuyCount());
    }

    [Fact]
    public void A_double_click_that_slips_from_a_helper_to_the_slider_shoots_nothing_but_the_next_click_does()
    {
        Wallet.LoadFromJson("""["doubleball", 5]""");
        flow.Enter(Level);
        flow.Stage.Seconds(1);
        var helper = Stage.Find("btnAddBall").WorldCenter + new Vector2(0, 0.25f);
        Click(helper, apart: 0.4);
        var slider = helper with { Y = Stage.Find("joystick").WorldCenter.Y };
        Click(slider, apart: 0.8);
        Assert.Equal(GameManager.STATE.CAN_INPUT, Game.State);
        Click(slider);
        Assert.Equal(GameManager.STATE.MOVE_BALL, Game.State);
    }

    /// <summary>The level's card leaves the lower part of the button free, which would be a place to close it.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    [InlineData(0.45)]
    public void A_double_click_on_play_opens_the_levels_card_and_a_later_click_closes_it(double apart)
    {
        var button = Stage.Find("btnPlay");
        var place = button.WorldCenter - new Vector2(0, button.Height * button.WorldScale.Y * 0.35f);
        Click(place, times: 2, apart);
        flow.Stage.Seconds(1.5);
        Assert.Equal(nameof(ReadyPopup), GameFlow.Popup);
        Click(place);
        flow.Await(null);
    }

    /// <summary>The last clicks come when the balls have landed and the helpers' buttons are back in their places.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(0.4)]
    [InlineData(0.9)]
    public void Eight_clicks_on_recall_call_the_balls_back_and_cost_nothing(double apart)
    {
        flow.Enter(Level);
        Wallet.LoadFromJson("""["coin", 1000, "hammer", 5, "laser", 5, "doubleball", 5, "thunder", 5]""");
        string owned = Wallet.ToJson();
        Shoot();
        flow.Stage.Seconds(1);
        var recall = Game.hud.StopBall.Owner.WorldCenter;
        Click(recall, apart: apart);
        Assert.NotEqual(GameManager.STATE.MOVE_BALL, Game.State); // without the click, the volley would still fly
        Click(recall, 7, apart);
        flow.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal((owned, 1, null), (Wallet.ToJson(), Game.Play.turnCount, GameFlow.Popup));
    }

    /// <summary>The helper's hint would cover the launcher and the balls.</summary>
    [Fact]
    public void A_helper_that_comes_below_the_resting_mouse_says_nothing_of_itself()
    {
        flow.Enter(Level);
        var helper = Game.hud.DoubleBall.Owner;
        var place = helper.WorldCenter;
        Shoot();
        flow.Stage.Seconds(1);
        Click(place);
        Game.StopAllBall();
        flow.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        flow.Stage.Seconds(2);
        Assert.True(Pointer.Over?.IsPartOf(helper));
        Assert.DoesNotContain(World.All<Label>(), label => label is { Text: "DOUBLE BALL", Owner.IsLive: true });
    }

    /// <summary>The card has a button at the place where the player clicks. A later click there does buy something.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.15)]
    [InlineData(0.3)]
    [InlineData(0.3, 0.5f)]
    public void Clicking_on_at_the_board_after_a_loss_buys_nothing(double apart, float way = 0)
    {
        RevivalPopup.hadFree.Value = true;
        Wallet.LoadFromJson("""["coin", 500]""");
        flow.Enter(Level);
        flow.End(isClear: false);
        double? seen = null;
        for (; seen == null || Clock.SinceStart < seen + 0.6 - apart; way = -way)
        {
            Click(new(way, -1), apart: apart);
            if (GameFlow.Popup == nameof(RevivalPopup)) seen ??= Clock.SinceStart;
        }
        Assert.Equal((500, nameof(RevivalPopup)), (Wallet.GetItemCount("coin"), GameFlow.Popup));
        flow.Tap("btnPlayOnCoin");
        Assert.Equal(380, Wallet.GetItemCount("coin"));
    }
}
