/*
 * Checks the one analytics record that an offer leaves behind. The test class registers itself as
 * a sender, so the first eight parameter values of each event end up in records as one line joined
 * by bars. The theory then plays an offer on the stage's clock and compares that line.
 */
namespace Zephra.Game.Tests;

public sealed class ChanceInfoTests : IDisposable, IAnalyticsSender
{
    readonly Stage stage = new();
    readonly List<string> records = [];

    public ChanceInfoTests()
    {
        Preferences.DeleteAll();
        Assert.True(AnalyticsHelper.AddSender(this));
    }

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.FACEBOOK;

    void IAnalyticsSender.SendLog(string eventName, Dictionary<string, object> parameters) => records.Add(string.Join('|', parameters.Values.Take(8)));

    public void Dispose() => AnalyticsHelper.RemoveSender(this);

    /// The first decision ends the thinking; what it leads to is timed from the last one.
    [Theory]
    [InlineData(ChanceClassification.REWARD, "success", "reward|success|lack_of_coin|shop|watch|2.50||30.00")]
    [InlineData(ChanceClassification.IAP, "UserCancelled", "iap|fail|lack_of_coin|shop|watch|2.50|UserCancelled|30.00")]
    [InlineData(ChanceClassification.INTERSTITIAL, "success", "interstitial|success|||||success|30.00")]
    [InlineData(null, "close", "chance|fail|lack_of_coin|shop||34.50||")]
    public void AnOfferTellsWhatBecameOfIt(ChanceClassification? way, string end, string record)
    {
        var offer = new ChanceInfoLogger("shop", How.LACK_OF_COIN);
        stage.Seconds(2.5);
        if (way != null) offer.ChanceClassfication(ChanceClassification.USECOIN, "pay");
        stage.Seconds(2);
        if (way is { } taken) offer.ChanceClassfication(taken, "watch");
        // Without a decision the thinking lasts until the end, so 2.5 + 2 + 30 gives the 34.50 of
        // the last row.
        stage.Seconds(30);
        offer.EndProcessWith(end);
        // Ending twice must not send a second record.
        offer.EndProcessWith(end);
        Assert.Equal([record], records);
    }
}
