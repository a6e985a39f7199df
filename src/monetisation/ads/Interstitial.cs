namespace Zephra;

/// <summary>Ads between two parts of the game.</summary>
public sealed class Interstitial(AdUnit unit)
{
    /// <summary>The results of showing an ad. CLICKED means that the ad was seen for long enough to be paid for.</summary>
    public enum Result { CLICKED, CLOSED, SHOW_FAILED, NOT_POSSIBLE_TO_SHOW, NOT_LOADED }

    public bool IsLoaded => unit.IsLoaded;

    public AdUnit Unit => unit;

    /// <summary>Shows an ad. The zone is the place in the game where it comes.</summary>
    public async Task<Result> Show(string zone)
    {
        var end = await unit.Show(zone);
        if (end == AdEnd.Counted) AnalyticsHelper.LogEvent("af_ad_clicked", ANALYTICS_TYPE.APPSFLYER,
            new Dictionary<string, object?> { ["ad_type"] = "interstitial", ["ad_network"] = unit.Adapter, ["ad_zone"] = zone });
        return end switch
        {
            AdEnd.NotLoaded => Result.NOT_LOADED,
            AdEnd.Failed or AdEnd.LoadedLate => Result.SHOW_FAILED,
            AdEnd.Counted => Result.CLICKED,
            _ => Result.CLOSED,
        };
    }
}
