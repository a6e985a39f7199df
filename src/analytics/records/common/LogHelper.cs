namespace QarthModule.CommonLog;

/// <summary>Sends entries of the business log to their destination.</summary>
public interface IAnalyticsTemplate
{
    void LogEvent(string logName, string[] parameters);
}

/// <summary>Sends entries of the business log as analytics events.</summary>
public sealed class AnalyticsHelper : IAnalyticsTemplate
{
    public void LogEvent(string logName, string[] parameters) => Zephra.AnalyticsHelper.LogEvent(logName, parameters);
}

/// <summary>Sends the entries of the business log. Tests can replace the destination.</summary>
public static class LogHelper
{
    public static IAnalyticsTemplate Template { get; set; } = new AnalyticsHelper();

    public static void Log(string logName, params object?[] parameters) =>
        Template.LogEvent(logName, Array.ConvertAll(parameters, value => $"{value}"));
}
