namespace Zephra;

/// <summary>Sends analytics events to one service.</summary>
public interface IAnalyticsSender
{
    /// <summary>The destination of this sender. A sender with NONE gets all events.</summary>
    ANALYTICS_TYPE AnalyticsType { get; }

    /// <summary>Gives names to values that have none.</summary>
    EventParameters MakeParamsFromValues(ReadOnlySpan<object?> values) => EventParameters.CreateDictFromValues(values);

    /// <summary>Sends an event. The parameters are the sender's own copy, so it may change them.</summary>
    void SendLog(string eventName, EventParameters parameters);

    /// <summary>Sets a property of the player, which is sent with later events.</summary>
    void SetUserProperty(string key, string value) { }

    /// <summary>Returns a property of the player. Empty if it wasn't set, or if the service can't be asked for it.</summary>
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
