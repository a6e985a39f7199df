namespace QarthModule.CommonLog;

/// <summary>Where business records are sent.</summary>
public interface IAnalyticsTemplate
{
    void LogEvent(string logName, string[] parameters);
}

/// <summary>Sends business records as analytics events.</summary>
public sealed class AnalyticsHelper : IAnalyticsTemplate
{
    public void LogEvent(string logName, string[] parameters) => Zephra.AnalyticsHelper.LogEvent(logName, parameters);
}

/// <summary>Sends all business records.</summary>
public static class LogHelper
{
    public static IAnalyticsTemplate Template { get; set; } = new AnalyticsHelper();

    public static void Log(string logName, params object?[] parameters) =>
        Template.LogEvent(logName, Array.ConvertAll(parameters, EventParameters.Text));
}
