namespace Zephra;

/// <summary>Without a service, what happens in the game is a line of the log, and with it the way to whatever fails later.</summary>
public sealed class AnalyticsMockSender : IAnalyticsSender
{
    readonly Dictionary<string, string> userProperty = [];

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.NONE;

    public void SetUserProperty(string key, string value) => userProperty[key] = value;
    public string GetUserProperty(string key) => userProperty.GetValueOrDefault(key, "");

    public void SendLog(string eventName, Dictionary<string, object> parameters)
    {
        foreach (var (key, value) in userProperty)
            Debugger.Assert(parameters.TryAdd(key, value), $"UserProperty Key {key}가 이미 존재합니다.");
        Debugger.Verbose($"AnalyticsMockSender.SendLog::eventName:{eventName}, data:{Json.Compact.Write(parameters)}");
    }
}
