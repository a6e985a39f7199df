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

    public static void Log(string logName, params ReadOnlySpan<object?> parameters)
    {
        var texts = new string[parameters.Length];
        for (int i = 0; i < texts.Length; i++) texts[i] = EventParameters.Text(parameters[i]);
        Template.LogEvent(logName, texts);
    }
}
