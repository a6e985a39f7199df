/*
 * Checks what reaches the attribution service when the game reports events, promotion clicks and
 * ad revenue. The tests set agreements, country or service faults, act through the game's own
 * classes, and then read the rows that the test backend has stored in its `collected` table.
 * Reports arrive some time after the call that caused them, so the tests wait for the expected
 * number of rows before they compare. The country is shared by the whole process, so each test has
 * to leave it as it was.
 */
namespace Zephra.Backends.Tests;

public sealed class AttributionTests : SenderTests<AnalyticsAppsflyerSender>
{
    readonly string locale = App.Locale;

    public override void Dispose()
    {
        App.Locale = locale;
        base.Dispose();
    }

    /// <summary>
    /// Event names in the order in which the backend stored them. The query runs through
    /// `Backend.InTurn`, like the other reads of the store here.
    /// </summary>
    List<string> Reported => Backend.InTurn(() =>
        Backend.Store.Rows("SELECT json ->> '$.eventName' FROM collected WHERE service = 'attribution' ORDER BY id",
            row => row.GetString(0)));

    /// <summary>
    /// A refusal stops all reports until the program ends. Where the law demands an agreement, it also stops them after later starts, until
    /// the player agrees again.
    /// </summary>
    [Theory]
    [InlineData("de-DE", "agreed last")]
    [InlineData("ko-KR", "agreed last next")]
    public void Nobody_is_followed_after_taking_an_agreement_back(string country, string reported)
    {
        App.Locale = country;
        Platform.IsTOSAgreed = Platform.IsTargetingAdsAgreed = true;
        Start("agreed");
        // "refused" is sent without the agreement. "late" follows once it is given again, but in
        // the same run, so neither may arrive.
        Platform.IsTargetingAdsAgreed = false;
        AppsFlyerLogger.SendEvent("refused");
        Platform.IsTargetingAdsAgreed = true;
        AppsFlyerLogger.SendEvent("late");
        Platform.IsTargetingAdsAgreed = false;
        // This run starts without the agreement. Only ko-KR reports "next", since there the
        // refusal ended with the previous run; de-DE stays silent until "last".
        Start("next");
        Platform.IsTargetingAdsAgreed = true;
        Start("last");
        string[] expected = reported.Split(' ');
        Stage.Until(() => Reported.Count == expected.Length, 60);
        // Sorted by name, so the expected words in the test data have to be in alphabetical order,
        // not in the order of sending.
        Assert.Equal(expected, Reported.Order());

        void Start(string eventName)
        {
            ReplaceSender(() => BeginRun());
            Stage.Until(ServerTime.Instance.Fetch());
            AppsFlyerManager.Initialize();
            AppsFlyerLogger.SendEvent(eventName);
        }
    }

    /// <summary>In countries whose law doesn't demand an agreement, players are never asked for one.</summary>
    [Theory]
    [InlineData("en-US", true), InlineData("ko-KR", true), InlineData("de-DE", false)]
    public void Without_an_agreement_players_are_followed_where_the_law_lets_them(string country, bool isFollowed)
    {
        App.Locale = country;
        Platform.IsTOSAgreed = true;
        int heard = 0;
        AppsFlyerManager.OnAfterInitialize += () => heard++;
        AppsFlyerManager.TrackingONOFF(turnOff: false);
        AppsFlyerManager.Initialize();
        Assert.Equal((1, true, isFollowed), (heard, AppsFlyerManager.IsInitialized, AppsFlyerManager.MayFollow));
    }

    /// <summary>
    /// Rows without a value at the path are left out, so events of other kinds don't disturb the
    /// comparison.
    /// </summary>
    List<string> Collected(string path) => Backend.InTurn(() => Backend.Store.Rows(
        $"SELECT json ->> '{path}' FROM collected WHERE json ->> '{path}' IS NOT NULL ORDER BY id", row => row.GetString(0)));

    [Fact]
    public void Advertisers_hear_which_other_game_was_promoted_and_who_followed_it()
    {
        var promotion = new Dictionary<string, string> { ["appid"] = "12", ["af_siteid"] = "lobby", ["af_ad"] = "a&b",
            ["af_cost_value"] = "0.1" };
        // The promotion has no "c" yet, and this click leaves no address behind: the expected list
        // begins with the impression.
        Stage.Until(AppsFlyerCustomSender.SendCPClickEvent(promotion));
        promotion["c"] = "kites";
        Stage.Until(AppsFlyerCustomSender.SendCPImpressionEvent(promotion));
        promotion["appid"] = "com.zephra.kites";
        Stage.Until(AppsFlyerCustomSender.SendCPClickEvent(promotion));
        const string rest = "af_siteid=lobby&af_ad=a%26b&af_cost_value=0.1&c=kites&pid=kestra&af_cost_model=CPI&af_cost_currency=USD";
        // A numeric appid gets the prefix "id" (12 becomes id12), while a package name stays as it
        // is. Only the impression carries the advertising ID.
        Assert.Equal([$"/attribution/impression/id12?advertising_id={Profile.VID}&{rest}", $"/attribution/click/com.zephra.kites?{rest}"],
            Collected("$.address"));
    }

    /// <summary>
    /// Revenues are in dollars. The cap is the highest plausible revenue of a thousand ads. It doesn't count for revenues that the network
    /// calls precise.
    /// </summary>
    [Theory]
    [InlineData("Precise", 12.0, "0.05")]
    [InlineData("PublisherProvided", 12.0, "0.012")]
    [InlineData("PublisherProvided", 80.0, "0.05")]
    [InlineData("PublisherProvided", null, "0.05")]
    public void What_a_network_thinks_an_ad_has_brought_counts_up_to_a_cap(string precision, double? cap, string reported)
    {
        // A cap of 12 dollars per thousand ads allows 0.012 for one. A cap of 80 would allow 0.08,
        // so the 0.05 stays, as it does without a cap.
        if (cap != null) Post("/controlcentre/cap", new { adtype = "video", cap });
        Stage.Until(ServerTime.Instance.Fetch());
        Stage.Until(AppsFlyerAdRevenue.Report(AdType.VIDEO, 0.05f, precision, "USD", "home", new Dictionary<string, object?>()));
        Stage.Until(() => Reported.Count == 1);
        Assert.Equal([reported], Collected("$.eventValue.event_revenue"));
    }

    [Fact]
    public void What_the_service_has_not_got_when_the_game_ends_goes_out_with_the_next_start()
    {
        Backend.Faults["attribution"] = Fault.Failing;
        Stage.Until(ServerTime.Instance.Fetch());
        AppsFlyerLogger.SendEvent("late");
        Stage.Seconds(2);
        // The sender is replaced while the service still fails. Mending it earlier could let the
        // first run deliver "late" itself, and nothing would have to survive the restart.
        ReplaceSender(() => BeginRun());
        Backend.Faults.Mend();
        Stage.Until(ServerTime.Instance.Fetch());
        AppsFlyerLogger.SendEvent("next");
        Stage.Until(() => Reported.Count == 2, 60);
        Assert.Equal(["late", "next"], Reported.Order());
    }
}
