/*
 * Starts events in one time zone, moves the player with Stage.TravelTo, and checks how many hours
 * are left. SetTime takes a text as local time, so the zone has to be set before it, while a time
 * in UTC means the same moment anywhere. The zone is static state, so Dispose resets it after each
 * case.
 */
namespace Zephra.Game.Tests;

/// <summary>Events and offers last equally long, whatever time zones the player travels to meanwhile.</summary>
public sealed class JourneyTests : IDisposable
{
    public JourneyTests() => BeginAnew();

    public void Dispose() => Stage.TravelTo(null);

    /// <summary>
    /// Auckland and Rarotonga are 23 hours apart in March. Who leaves on the 10th at 20:00 and
    /// arrives 14 hours later finds the 10th at 11:00 one way, and the 12th at 09:00 the other way.
    /// </summary>
    [Theory]
    [InlineData("America/Los_Angeles", "Europe/Berlin")]
    [InlineData("Europe/Berlin", "America/Los_Angeles")]
    [InlineData("Asia/Tokyo", "America/Los_Angeles")]
    [InlineData("Pacific/Auckland", "Pacific/Rarotonga")]
    [InlineData("Pacific/Rarotonga", "Pacific/Auckland")]
    public void A_journey_shortens_no_event_and_brings_no_gift_again(string from, string to)
    {
        if (OperatingSystem.IsWindows()) return;
        SetLevel(65);
        Stage.TravelTo(from);
        SetTime("2027-03-01 09:00:00");
        WelcomeBackManager.SeePlayer();
        // After nine days away, the gift is taken, so that Check can demand that there's no second
        // one.
        SetTime("2027-03-10 20:00:00");
        Wallet.LoadFromJson("""["coin", 500]""");
        WelcomeBackManager.SetReward();
        WelcomeBackManager.GetReward();
        MedalRushManager.CheatStart();
        MedalRushManager.IncreaseMedalCount();
        Assert.True(MegaSaleManager.CanShow());

        var arrival = ServerTimeManager.UtcNow.AddHours(14);
        SetTime(arrival);
        Stage.TravelTo(to);
        Check();
        World.Reset();
        SetTime(arrival);
        Check();

        void Check()
        {
            // The journey has used up 14 of the rush's 48 hours and of the sale's 24.
            Assert.Equal((34, 1), (Hours(MedalRushManager.GetRemainTime()), MedalRushManager.MedalRushCount));
            Assert.Equal((10, true), (Hours(MegaSaleManager.GetRemainTime()), MegaSaleManager.CanShow()));
            Assert.False(WelcomeBackManager.CanGetReward());
        }

        // Slightly less than 34 hours may be left, and a plain cast would make that 33.
        static int Hours(TimeSpan left) => (int)Math.Round(left.TotalHours);
    }

    /// <summary>Earlier versions stored the start of a medal rush and of a sale without its time zone.</summary>
    [Fact]
    public void What_an_earlier_version_has_begun_goes_on()
    {
        // The clock and the stored texts are both local, so 12 hours have passed in whatever zone
        // the test runs.
        SetTime("2027-03-02 08:00:00");
        Preferences.SetText("START_MEDAL_RUSH_DATE_KEY@20270301", "03/01/2027 20:00:00");
        Preferences.SetInt("MEDAL_RUSH_COUNT@20270301", 3);
        Preferences.SetText("MegaSaleOpenTime", "03/01/2027 20:00:00");
        Assert.Equal((36, 3), ((int)Math.Round(MedalRushManager.GetRemainTime().TotalHours), MedalRushManager.MedalRushCount));
        Assert.True(MegaSaleManager.CanShow());
        Assert.Equal(12, MegaSaleManager.GetRemainTime().TotalHours, tolerance: 0.1);
    }

    /// <summary>An offer that comes once a day doesn't come again on the same date.</summary>
    [Theory]
    [InlineData("Europe/Berlin", "America/Los_Angeles")]
    [InlineData("America/Los_Angeles", "Europe/Berlin")]
    public void A_date_stays_the_same_everywhere(string from, string to)
    {
        if (OperatingSystem.IsWindows()) return;
        Stage.TravelTo(from);
        // From Berlin to Los Angeles, 29 hours lie between the two times, the other way 11, yet
        // both are on 6 March.
        SetTime("2027-03-06 01:00:00");
        WeekendSaleManager.SetShownPopup();
        Stage.TravelTo(to);
        SetTime("2027-03-06 21:00:00");
        Assert.True(WeekendSaleManager.CanShow());
        Assert.False(WeekendSaleManager.CanShowPopup());
    }
}
