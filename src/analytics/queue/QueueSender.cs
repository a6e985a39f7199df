namespace Zephra;

/// <summary>
/// Sends events to a service through a queue on the disk. Events that weren't sent before the game ended are sent after the next start.
/// </summary>
public abstract class QueueSender : IAnalyticsSender, IAnalyticsRequestableSender, IDisposable
{
    readonly LogQueue queue;
    readonly TellicDispatcher dispatcher;

    /// <summary>`service` is the service's name in the configuration. `post` sends one event and returns the error, if any.</summary>
    private protected QueueSender(string name, string service, Func<string, LogSchema, CancellationToken, Task<WebRequestError>> post)
    {
        queue = new(name);
        dispatcher = new(queue, service, post);
    }

    public abstract ANALYTICS_TYPE AnalyticsType { get; }

    public int Interval { set => dispatcher.Interval = value / 1000.0; }
    public int RequestCountAtOnce { set => dispatcher.RequestCountAtOnce = value; }

    protected SortedDictionary<string, string> UserProperties { get; } = [];

    public void SetUserProperty(string key, string value) => UserProperties[key] = value;

    public string GetUserProperty(string key) => UserProperties.GetValueOrDefault(key, "");

    public abstract void SendLog(string eventName, EventParameters parameters);

    /// <summary>Queues an event. An urgent event is sent at once, without waiting for the next batch.</summary>
    private protected void Send(LogSchema row, bool isUrgent = false)
    {
        queue.Add(row);
        dispatcher.Start();
        if (isUrgent) dispatcher.SendNow(row);
    }

    public void Dispose()
    {
        dispatcher.Stop();
        queue.Dispose();
    }
}
