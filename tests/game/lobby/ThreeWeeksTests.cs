namespace Zephra.Game.Tests;

public sealed class ThreeWeeksTests
{
    /// <summary>Runs the whole game with its services and all events.</summary>
    [Fact]
    public void Every_reward_comes_at_the_next_visit()
    {
        var weeks = new NewsSoak(seed: 18, days: 21);
        Assert.Empty(weeks.Run());
        string[] all = [nameof(WelcomebackPopup), nameof(TolvarRaceRewardPopup), nameof(LeagueRewardPopup), nameof(EventRewardPopup),
            nameof(PremiumPassLastRewardPopup)];
        Assert.Empty(all.Except(weeks.Got.Keys));
    }
}
