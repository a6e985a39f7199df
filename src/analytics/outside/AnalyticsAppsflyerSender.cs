using System.Globalization;

namespace Zephra;

/// <summary>Tells the advertisers whose players stay. A player who takes his agreement back isn't followed any further.</summary>
public sealed class AnalyticsAppsflyerSender() : RemoteSender("attribution")
{
    public override ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.APPSFLYER;

    public override void SendLog(string eventName, Dictionary<string, object> parameters)
    {
        if (AppsFlyerManager.MayFollow) base.SendLog(eventName, parameters);
    }

    protected override object Body(string eventName, Dictionary<string, object> parameters)
    {
        var value = UserProperties.ToDictionary(property => property.Key, property => (object)property.Value);
        foreach (var (key, own) in parameters) value[key] = Convert.ToString(own, CultureInfo.InvariantCulture)!;
        return new
        {
            appsflyer_id = Profile.VID, app_id = AppsFlyerManager.GetAppId(PlatformContext.ConfigurationTable),
            eventName, eventValue = value,
            eventTime = ServerTimeManager.UtcNow.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture),
        };
    }
}
