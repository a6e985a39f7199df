namespace Zephra;

/// <summary>Tells the attribution service the revenue of each ad that was shown.</summary>
public static class AppsFlyerAdRevenue
{
    /// <summary>Asks for the highest eCPM (revenue of a thousand ads) that counts for an ad type in a country.</summary>
    sealed record AskECPMCap(string platform, string adtype, string geo) : KestraRequest<double?>("controlcentre", "/api/v1/ecpm_cap")
    {
        private protected override string Decipher(string text) => text;
    }

    /// <summary>
    /// Reports an ad and its revenue. A revenue that was entered by hand ("PublisherProvided") counts only up to the studio's eCPM cap. The
    /// map has further details of the ad.
    /// </summary>
    public static async Task Report(AdType type, float revenue, string precision, string currency, string network,
        IReadOnlyDictionary<string, object?> map)
    {
        if (precision == "PublisherProvided" && await GetECPMCap(type) is { } cap) revenue = Math.Min(revenue, (float)(cap / 1000));
        AnalyticsHelper.LogEvent("ad_revenue", ANALYTICS_TYPE.APPSFLYER, new Dictionary<string, object?>(map)
        {
            ["monetization_network"] = network,
            ["event_revenue"] = $"{revenue}",
            ["event_revenue_currency"] = currency,
        });
    }

    /// <summary>Returns the highest eCPM that counts, or null if there's no cap.</summary>
    static async Task<double?> GetECPMCap(AdType type)
    {
        string store = PlatformContext.ConfigurationTable.storeType.Label, country = NativeInterface.GetCurrentLocaleID();
        return (await Server.Ask(new AskECPMCap(store, $"{type}".ToLowerInvariant(), country.ToLowerInvariant()))).Value;
    }
}
