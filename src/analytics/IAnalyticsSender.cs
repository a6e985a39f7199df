namespace Zephra;

/// <summary>Sends analytics events to one service.</summary>
public interface IAnalyticsSender
{
    /// <summary>The destination that this sender serves. NONE gets all events.</summary>
    ANALYTICS_TYPE AnalyticsType { get; }

    /// <summary>Gives names to values that have none.</summary>
    EventParameters MakeParamsFromValues(ReadOnlySpan<object?> values) => EventParameters.CreateDictFromValues(values);

    /// <summary>
    /// Sends an event. The parameters are a copy for this sender, which may change them. They're in the order in which they were given.
    /// </summary>
    void SendLog(string eventName, EventParameters parameters);

    /// <summary>Sets a property of the player, which belongs to all later events.</summary>
    void SetUserProperty(string key, string value) { }

    /// <summary>Empty if the property wasn't set, or if the service can't be asked for it.</summary>
    string GetUserProperty(string key) => "";
}

/// <summary>A sender that queues events and sends them in batches.</summary>
public interface IAnalyticsRequestableSender
{
    /// <summary>Milliseconds between two batches.</summary>
    int Interval { set; }

    /// <summary>The most events that may be under way at the same time.</summary>
    int RequestCountAtOnce { set; }
}
