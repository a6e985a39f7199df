using Zephra.Tools;

namespace Zephra.Game.Tests;

public class ThreeWeeksTests
{
    /// <summary>The whole game with its services and every event. "tools -- soak news" goes on from there.</summary>
    [Fact]
    public void EveryPrizeComesAtTheNextVisit()
    {
        var weeks = new NewsSoak(seed: 18, days: 21);
        Assert.Empty(weeks.Run());
        string[] all = [nameof(WelcomebackPopup), nameof(TolvarRaceRewardPopup), nameof(LeagueRewardPopup), nameof(EventRewardPopup),
            nameof(PremiumPassLastRewardPopup)];
        Assert.Empty(all.Except(weeks.Got.Keys));
    }
}
