namespace Zephra.Game.Tests;

public class SurveyTests
{
    /// <summary>Back from the browser he has earned his rubies, once, and however he leaves.</summary>
    [Theory]
    [InlineData("btnClaim")]
    [InlineData("btnClose")]
    [InlineData(null)]
    public void WhoeverAnswersIsThanked(string? button)
    {
        var flow = new GameFlow(cleared: 3);
        int coins = Wallet.GetItemCount("coin");
        Assert.Null(World.Find<IconSurvey>()); // there's none now
        SurveyPopup.Open().Forget();
        flow.Await(nameof(SurveyPopup));
        flow.Tap("btnGet");
        App.Focus(false); // the browser stands in front of the game,
        flow.Stage.Seconds(2);
        App.Pause(true); // or alone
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
