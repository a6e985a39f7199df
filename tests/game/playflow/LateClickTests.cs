using System.Numerics;
using Zephra.Tools;

namespace Zephra.Game.Tests;

/// <summary>The hand is slower than the screen: clicks that were meant for what is gone, and second clicks where one was enough.</summary>
public class LateClickTests
{
    const int Level = 25, Rubies = 1000;

    readonly GameFlow flow = new(Level);

    public LateClickTests()
    {
        MedalRushManager.MedalRushCount = 0;
        RevivalPopup.hadFree.Value = true;
        flow.Enter(Level);
        MedalRushManager.MedalRushCount = 2;
        Wallet.LoadFromJson($"""["coin", {Rubies}, "hammer", 5, "laser", 5, "doubleball", 5, "thunder", 5]""");
        foreach (var item in World.All<ItemHandler>()) item.IsExplained = true;
    }

    static GameManager Game => GameFlow.Game;

    static (string, int, int, int) Owned => (Wallet.ToJson(), Game.turnCount, PurchaseManager.BuyCount, MedalRushManager.MedalRushCount);

    static void Shoot() => Game.ShootBall(Game.EndPoint + Vector2.UnitY);

    /// <summary>So many clicks at one place, so many seconds apart.</summary>
    void Click(Vector2 place, int times = 1, double apart = 0.2)
    {
        for (int i = 0; i < times; i++)
        {
            flow.Stage.Click(place);
            flow.Stage.Seconds(apart);
        }
    }

    static Vector2 PlaceOf(ItemButton button) => button.Owner.WorldCenter;

    /// <summary>Also an impatient one's: the helpers come to its place.</summary>
    [Theory]
    [InlineData(3, 0.4)]
    [InlineData(8, 0.35)]
    [InlineData(8, 0.5)]
    [InlineData(8, 0.65)]
    [InlineData(6, 0.85)]
    [InlineData(10, 0.2)]
    [InlineData(20, 0.2)]
    [InlineData(8, 0.4, true)]
    [InlineData(8, 0.9, true)]
    public void AClickForRecallUsesNoHelper(int times, double apart, bool isNewcomer = false)
    {
        foreach (var item in World.All<ItemHandler>()) item.IsExplained = !isNewcomer;
        Shoot();
        flow.Stage.Seconds(1);
        var owned = Owned;
        Click(PlaceOf(Game.hud.StopBall) + new Vector2(0.4f, 0), times, apart);
        flow.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal(owned, Owned);
    }

    /// <summary>The hint lay over the launcher and the balls until the mouse was moved.</summary>
    [Fact]
    public void AHelperThatComesBelowTheRestingMouseSaysNothingOfItself()
    {
        Shoot();
        flow.Stage.Seconds(1);
        Click(PlaceOf(Game.hud.StopBall) - new Vector2(0.4f, 0));
        flow.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        flow.Stage.Seconds(2);
        Assert.True(Pointer.Over?.IsPartOf(Game.hud.DoubleBall.Owner));
        Assert.DoesNotContain(World.All<Label>(), label => label is { Text: "DOUBLE BALL", Owner.IsLive: true });
    }

    /// <summary>However impatient the player is, and though a helper was there a moment ago.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(0.5)]
    [InlineData(0.7)]
    public void ClicksForRecallCallTheBallsBack(double apart)
    {
        Shoot();
        flow.Stage.Seconds(1);
        var recall = PlaceOf(Game.hud.StopBall);
        flow.Stage.Until(() => Game.State == GameManager.STATE.CAN_INPUT);
        flow.Stage.Seconds(1);
        Shoot();
        flow.Stage.Seconds(0.1);
        Click(recall, (int)(2 / apart) + 1, apart);
        Assert.NotEqual(GameManager.STATE.MOVE_BALL, Game.State); // by itself it would still fly
    }

    [Fact]
    public void AClickForAHelperDoesNotUndoTheVolley()
    {
        Shoot();
        flow.Stage.Frames();
        var owned = Owned;
        var laser = PlaceOf(Game.hud.Laser);
        for (int i = 0; i < 4; i++) Click(laser, apart: 0.1);
        Assert.Equal((owned, GameManager.STATE.MOVE_BALL, null), (Owned, Game.State, GameFlow.Popup));
    }

    /// <summary>Where a card is closed, the board lies below it.</summary>
    [Theory]
    [InlineData("btnPlay")]
    [InlineData("btnClose")]
    public void TheSecondClickOnACardDoesNotShoot(string button)
    {
        foreach (double apart in (double[])[0.02, 0.1, 0.2, 0.35, 1.1])
        {
            flow.Tap("btnPause");
            flow.Await(nameof(PlaySettingPopup));
            var place = Stage.Find(button).WorldCenter;
            flow.Tap(button);
            flow.Stage.Seconds(apart);
            Click(place, apart: 2);
            Assert.Equal((0, GameManager.STATE.CAN_INPUT), (Game.turnCount, Game.State));
        }
    }

    /// <summary>The first one shows what is lost.</summary>
    [Fact]
    public void TheSecondClickOnNoMoreSpaceGivesNothingUp()
    {
        flow.End(isClear: false);
        flow.Await(nameof(RevivalPopup));
        var place = Stage.Find("btnClose").WorldCenter;
        flow.Tap("btnClose");
        Click(place, 10, 0.1);
        Assert.Equal((nameof(RevivalPopup), 2), (GameFlow.Popup, MedalRushManager.MedalRushCount));
        flow.Stage.Press(Key.Escape);
        flow.Stage.Seconds(1);
        Assert.Equal((nameof(ResultPopup), 0), (GameFlow.Popup, MedalRushManager.MedalRushCount));
    }

    /// <summary>It comes over the level with its price where the player has just asked for that.</summary>
    [Theory]
    [InlineData(10, 0.2)]
    [InlineData(10, 0.4)]
    [InlineData(3, 0.7)]
    public void WhoClicksOnForHisLevelBuysNoOffer(int times, double apart)
    {
        StarterKitPopup.Open(How.EVENT_EXPOSURE).Forget();
        flow.Stage.Until(static () => GameFlow.Popup == nameof(StarterKitPopup));
        Click(World.Find("btnBuy")!.WorldCenter, times, apart);
        Assert.Equal((nameof(StarterKitPopup), 0), (GameFlow.Popup, PurchaseManager.BuyCount));
    }

    [Fact]
    public void WhatStaysTakesEveryClick()
    {
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        var sound = Stage.Find("btnSound").WorldCenter;
        flow.Stage.Seconds(1);
        Click(sound, times: 3, apart: 0.1);
        Assert.False(KzSoundHelper.EnableBGM);
        Click(sound);
        Assert.True(KzSoundHelper.EnableBGM);
    }

    /// <summary>A few hundred anywhere in the game. "tools -- soak clicks" goes on from there.</summary>
    [Fact]
    public void NoClickDoesWhatWasNotThereHalfASecondBefore()
    {
        var clicker = new LateClicker(seed: 1);
        clicker.Click(200);
        Assert.True(clicker.Wrong == 0, clicker.FirstFault);
        Assert.InRange(clicker.Counted, 20, 180);
    }
}
