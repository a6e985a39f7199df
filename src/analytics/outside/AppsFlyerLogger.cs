namespace Zephra;

/// <summary>Sends events to the attribution service only.</summary>
public static class AppsFlyerLogger
{
    public static void SendEvent(string eventName) =>
        AnalyticsHelper.LogEvent(eventName, ANALYTICS_TYPE.APPSFLYER, new EventParameters { [eventName] = "1" });
}
