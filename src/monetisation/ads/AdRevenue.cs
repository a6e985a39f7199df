/*
 * Turns the payment of one ad into log events and running totals. AdUnit and Banner call Report on
 * each Paid event, even for an ad they have already dropped. The totals in Platform grow with each
 * call, so a second call for the same ad would count it twice.
 */
namespace Zephra;

/// <summary>Adds up the revenue from ads, in dollars.</summary>
static class AdRevenue
{
    const double Micro = 0.000001;

    public static void Report(AdType type, IAd ad)
    {
        if (ad.Payment is not { } payment) return;
        // 12,000 micros, for example, become 0.012.
        float revenue = (float)(payment.Micros * Micro);
        var map = new Dictionary<string, object?>
        {
            ["ad_status"] = "ilrd",
            ["ad_unit_network_name"] = ad.Adapter,
            ["ad_unit_precision"] = payment.Precision,
            ["mediation"] = "none",
            ["ad_unit_format"] = type,
            ["ad_imp_id"] = payment.Id,
            ["af_revenue"] = "0", // the player has paid nothing
            ["imp_level_revenue"] = $"{revenue}",
            ["af_currency"] = payment.Currency,
        };
        AppsFlyerAdRevenue.Report(type, revenue, payment.Precision, payment.Currency, ad.Adapter, map).Forget();
        AnalyticsHelper.LogEvent("impression", ANALYTICS_TYPE.APPSFLYER, map);
        SetUserProperty("iaa_revenue", Platform.IAARevenue += revenue);
        SetUserProperty("ltv", Platform.LTV += revenue);
        // Paid videos count here whether or not the player stays for the reward: HomeAd tells Paid
        // before Rewarded.
        if (type != AdType.VIDEO) return;
        SetUserProperty("iaa_reward_imp", ++Platform.IAARewardImp);
        SetUserProperty("iaa_reward_revenue", Platform.IAARewardRevenue += revenue);
    }

    static void SetUserProperty(string key, float value) => AnalyticsHelper.SetUserProperty(key, $"{value}");
}
