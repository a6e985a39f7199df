using System.Globalization;

namespace Zephra;

/// <summary>Tells the advertisers whose players stay. A player who takes his agreement back isn't followed any further.</summary>
public sealed class AnalyticsAppsflyerSender() : RemoteSender("attribution")
{
    /// <summary>Days after the installation that they want to hear of.</summary>
    static readonly int[] retentionDays = [1, 2, 3, 7, 14, 28];

    public override ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.APPSFLYER;

    public override void SendLog(string eventName, Dictionary<string, object> parameters)
    {
        if (Platform.IsTargetingAllowed) base.SendLog(eventName, parameters);
    }

    protected override object Body(string eventName, Dictionary<string, object> parameters)
    {
        var value = UserProperties.ToDictionary(property => property.Key, property => (object)property.Value);
        foreach (var (key, own) in parameters) value[key] = Convert.ToString(own, CultureInfo.InvariantCulture)!;
        return new
        {
            appsflyer_id = Profile.VID, app_id = PlatformContext.ConfigurationTable.AppId, eventName, eventValue = value,
            eventTime = ServerTimeManager.UtcNow.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture),
        };
    }

    /// <summary>With every start, once the player has given his answers.</summary>
    public static void Initialize()
    {
        AnalyticsHelper.SetUserProperty("af_id", Profile.VID);
        LogAFRetentionEvent();
    }

    static void LogAFRetentionEvent()
    {
        int days = (int)(Clock.UtcNow - PlatformContext.installed).TotalDays;
        if (!retentionDays.Contains(days)) return;
        AppsFlyerLogger.SendEvent($"af_d{days}");
        AnalyticsHelper.LogEvent($"d{days}", 1);
    }
}
