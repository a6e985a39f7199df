using Zephra.Game.Tests;

namespace Zephra.Backends.Tests;

public sealed class AttributionTests : TestServices
{
    AnalyticsAppsflyerSender sender = Add();

    static AnalyticsAppsflyerSender Add()
    {
        var sender = new AnalyticsAppsflyerSender();
        Assert.True(AnalyticsHelper.AddSender(sender));
        return sender;
    }

    void Remove()
    {
        AnalyticsHelper.RemoveSender(sender);
        sender.Dispose();
    }

    readonly string locale = App.Locale;

    public override void Dispose()
    {
        App.Locale = locale;
        Remove();
        LogQueue.DeleteAll();
        base.Dispose();
    }

    List<string> Reported => Backend.InTurn(() =>
        Backend.Store.Rows("SELECT json ->> '$.eventName' FROM collected WHERE service = 'attribution' ORDER BY id", row => row.GetString(0)));

    [Fact]
    public void Who_takes_an_agreement_back_is_not_followed_any_further()
    {
        App.Locale = "de-DE";
        Platform.IsTOSAgreed = Platform.IsTargetingAdsAgreed = true;
        Stage.Until(ServerTime.Instance.Fetch());
        AnalyticsAppsflyerSender.Initialize();
        AppsFlyerLogger.SendEvent("before");
        Platform.IsTargetingAdsAgreed = false;
        AnalyticsAppsflyerSender.Initialize(); // a new start changes nothing
        AppsFlyerLogger.SendEvent("meanwhile");
        Platform.IsTargetingAdsAgreed = true;
        AppsFlyerLogger.SendEvent("after");
        Stage.Until(() => Reported.Count == 2);
        Assert.Equal(["after", "before"], Reported.Order());
    }

    [Fact]
    public void What_the_service_has_not_got_when_the_game_ends_goes_out_with_the_next_start()
    {
        Backend.Faults["attribution"] = Fault.Failing;
        Stage.Until(ServerTime.Instance.Fetch());
        AppsFlyerLogger.SendEvent("late");
        Stage.Seconds(2);
        Remove();
        BeginGame();
        sender = Add();
        Backend.Faults.Mend();
        Stage.Until(ServerTime.Instance.Fetch());
        AppsFlyerLogger.SendEvent("next");
        Stage.Until(() => Reported.Count == 2, 60);
        Assert.Equal(["late", "next"], Reported.Order());
    }
}
