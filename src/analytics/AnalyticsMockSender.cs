namespace Zephra;

/// <summary>Without a service, what happens in the game is a line of the log, and with it the way to whatever fails later.</summary>
public sealed class AnalyticsMockSender : IAnalyticsSender
{
    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.NONE;

    public void SendLog(string eventName, Dictionary<string, object> parameters) =>
        Debugger.Verbose($"AnalyticsMockSender.SendLog::eventName:{eventName}, data:{Json.Compact.Write(parameters)}");
}
