namespace Zephra;

/// <summary>
/// Sends events to the attribution service, which finds out which ad campaigns bring loyal players. Stops as soon as the player withdraws
/// consent.
/// </summary>
public sealed class AnalyticsAppsflyerSender() : RemoteSender("attribution")
{
    public override ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.APPSFLYER;

    public override void SendLog(string eventName, EventParameters parameters)
    {
        if (AppsFlyerManager.MayFollow) base.SendLog(eventName, parameters);
    }

    protected override object Body(string eventName, EventParameters parameters)
    {
        parameters.AddUserProperties(UserProperties);
        return new
        {
            appsflyer_id = Profile.VID, app_id = AppsFlyerManager.GetAppId(PlatformContext.ConfigurationTable),
            eventName, eventValue = parameters.ToStringDictionary(),
            eventTime = $"{ServerTimeManager.UtcNow:yyyy-MM-dd HH:mm:ss.fff}",
        };
    }
}
