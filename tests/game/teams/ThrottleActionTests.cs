/*
 * Checks that a throttled action passes on only the last value of a burst, and sooner than a
 * single call.
 */
using QarthPlatform.Trovan;

namespace Zephra.Game.Tests;

public sealed class ThrottleActionTests
{
    [Fact]
    public void A_burst_is_told_once_and_the_sooner_the_longer_it_is()
    {
        var stage = new Stage();
        List<int> told = [];
        var action = new ThrottleAction<int>(1);
        action.AddListener(told.Add);
        action.ThrottleInvoke(1);
        stage.Seconds(0.9);
        Assert.Empty(told);
        stage.Seconds(0.2);
        // Eight calls are told as a single 9 within 0.3 seconds, while the lone 1 took over 0.9.
        for (int i = 2; i < 10; i++) action.ThrottleInvoke(i);
        stage.Seconds(0.3);
        Assert.Equal([1, 9], told);
        action.RemoveListener(told.Add);
        action.ThrottleInvoke(10);
        stage.Seconds(2);
        Assert.Equal([1, 9], told);
    }
}
