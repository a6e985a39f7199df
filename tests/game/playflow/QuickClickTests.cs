using System.Numerics;
using Zephra.Tools;

namespace Zephra.Game.Tests;

/// <summary>The hand is slower than the screen: clicks that were meant for what is gone, and second clicks where one was enough.</summary>
public class QuickClickTests
{
    const int Level = 25, Rubies = 1000;

    readonly GameFlow flow = new(Level);

    public QuickClickTests()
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
            flow.Stage.Tap(place);
            flow.Stage.Seconds(apart);
        }
    }

    static Vector2 PlaceOf(ItemButton button) => button.Owner.WorldCenter;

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
}
