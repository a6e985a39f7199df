using Zephra.Game.Tests;

namespace Zephra.Backends.Tests;

public sealed class AttributionTests : TestServices
{
    readonly AnalyticsAppsflyerSender sender = new();

    public AttributionTests() => Assert.True(AnalyticsHelper.AddSender(sender));

    public override void Dispose()
    {
        AnalyticsHelper.RemoveSender(sender);
        base.Dispose();
    }

    List<string> Reported => Backend.InTurn(() =>
        Backend.Store.Rows("SELECT json ->> '$.eventName' FROM collected WHERE service = 'attribution' ORDER BY id", row => row.GetString(0)));

    [Fact]
    public void Who_takes_an_agreement_back_is_not_followed_any_further()
    {
        AnalyticsAppsflyerSender.Initialize();
        AppsFlyerLogger.SendEvent("before");
        Platform.IsTargetingAdsAgreed = false;
        AppsFlyerLogger.SendEvent("meanwhile");
        Platform.IsTargetingAdsAgreed = true;
        AppsFlyerLogger.SendEvent("after");
        Stage.Until(() => Reported.Contains("after"));
        Assert.Equal(["before", "after"], Reported);
    }
}
