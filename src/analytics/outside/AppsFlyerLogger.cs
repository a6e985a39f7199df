namespace Zephra;

/// <summary>An event for the advertisers alone.</summary>
public static class AppsFlyerLogger
{
    public static void SendEvent(string eventName) =>
        AnalyticsHelper.LogEvent(eventName, ANALYTICS_TYPE.APPSFLYER, new EventParameters { [eventName] = "1" });
}
