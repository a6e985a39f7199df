namespace Zephra;

/// <summary>Writes each event to the log, so that a crash report contains the events before the crash.</summary>
public sealed class AnalyticsMockSender : IAnalyticsSender
{
    readonly Dictionary<string, string> userProperty = [];

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.NONE;

    public void SetUserProperty(string key, string value) => userProperty[key] = value;
    public string GetUserProperty(string key) => userProperty.GetValueOrDefault(key, "");

    public void SendLog(string eventName, EventParameters parameters)
    {
        parameters.AddUserProperties(userProperty);
        Debugger.Verbose($"AnalyticsMockSender.SendLog::eventName:{eventName}, data:{parameters.ToJson()}");
    }
}
