namespace QarthModule.CommonLog;

/// <summary>Where business records go.</summary>
public interface IAnalyticsTemplate
{
    void LogEvent(string logName, string[] parameters);
}

/// <summary>To the senders of events.</summary>
public sealed class AnalyticsHelper : IAnalyticsTemplate
{
    public void LogEvent(string logName, string[] parameters) => Zephra.AnalyticsHelper.LogEvent(logName, parameters);
}

/// <summary>The way out for all business records.</summary>
public static class LogHelper
{
    public static IAnalyticsTemplate Template { get; set; } = new AnalyticsHelper();

    public static void Log(string logName, params object?[] parameters) =>
        Template.LogEvent(logName, Array.ConvertAll(parameters, EventParameters.Text));
}
