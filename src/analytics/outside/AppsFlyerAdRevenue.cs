using System.Globalization;

namespace Zephra;

/// <summary>Tells the advertisers what an advertisement that was shown here has brought.</summary>
public static class AppsFlyerAdRevenue
{
    /// <summary>The most that the makers believe a thousand advertisements of a type to bring in a country.</summary>
    sealed record AskECPMCap(string platform, string adtype, string geo) : KestraRequest<double?>("controlcentre", "/api/v1/ecpm_cap")
    {
        private protected override string Decipher(string text) => text;
    }

    /// <summary>
    /// Some networks only say what they think: that counts up to the makers' cap. The map says more of the advertisement.
    /// </summary>
    public static async Task Report(AdType type, float revenue, string precision, string currency, string network,
        IReadOnlyDictionary<string, object?> map)
    {
        if (precision == "PublisherProvided" && await GetECPMCap(type) is { } cap) revenue = Math.Min(revenue, (float)(cap / 1000));
        AnalyticsHelper.LogEvent("ad_revenue", ANALYTICS_TYPE.APPSFLYER, new Dictionary<string, object?>(map)
        {
            ["monetization_network"] = network,
            ["event_revenue"] = revenue.ToString(CultureInfo.InvariantCulture),
            ["event_revenue_currency"] = currency,
        });
    }

    /// <summary>Null where there's none.</summary>
    static async Task<double?> GetECPMCap(AdType type)
    {
        string store = PlatformContext.ConfigurationTable.storeType.Label, country = NativeInterface.GetCurrentLocaleID();
        return (await Server.Ask(new AskECPMCap(store, $"{type}".ToLowerInvariant(), country.ToLowerInvariant()))).Value;
    }
}
