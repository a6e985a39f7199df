namespace Zephra;

/// <summary>Without a service, what happens in the game is a line of the log, and with it the way to whatever fails later.</summary>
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
