namespace Zephra.Game.Tests;

public sealed class SurveyTests
{
    /// <summary>The rubies come when the player is back from the browser: only once, and however the popup is closed.</summary>
    [Theory]
    [InlineData("btnClaim")]
    [InlineData("btnClose")]
    [InlineData(null)]
    public void An_answer_is_rewarded_once(string? button)
    {
        var flow = new GameFlow(cleared: 3);
        int coins = Wallet.GetItemCount("coin");
        Assert.Null(World.Find<IconSurvey>()); // there's no survey at the moment
        SurveyPopup.Open().Forget();
        flow.Await(nameof(SurveyPopup));
        flow.Tap("btnGet");
        App.Focus(false); // the browser is in front of the game,
        flow.Stage.Seconds(2);
        App.Pause(true); // or the game's window is minimised
        App.Focus(true);
        flow.Stage.Seconds(2);
        Assert.True(World.Find("btnGet")!.Active);
        App.Pause(false);
        flow.Stage.Seconds(1);
        if (button != null) flow.Tap(button);
        else for (int i = 0; i < 2; i++) flow.Stage.Press(Key.Escape);
        flow.Await(null);
        Assert.Equal(coins + SurveyManager.RewardCoins, Wallet.GetItemCount("coin"));
    }
}
