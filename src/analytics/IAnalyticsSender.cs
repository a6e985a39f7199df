namespace Zephra;

/// <summary>A service that hears what happens in the game.</summary>
public interface IAnalyticsSender
{
    /// <summary>Its own destination. NONE hears everything.</summary>
    ANALYTICS_TYPE AnalyticsType { get; }

    /// <summary>How the service calls values that have no names.</summary>
    EventParameters MakeParamsFromValues(ReadOnlySpan<object?> values) => EventParameters.CreateDictFromValues(values);

    /// <summary>The parameters are this sender's own, in the order they were given.</summary>
    void SendLog(string eventName, EventParameters parameters);

    /// <summary>Something that is true of the player from now on.</summary>
    void SetUserProperty(string key, string value) { }

    /// <summary>Empty where it wasn't told, or where the service gives nothing back.</summary>
    string GetUserProperty(string key) => "";
}

/// <summary>One that keeps events until they're sent.</summary>
public interface IAnalyticsRequestableSender
{
    /// <summary>In milliseconds, between two passes.</summary>
    int Interval { set; }

    /// <summary>So many events may be on their way.</summary>
    int RequestCountAtOnce { set; }
}
