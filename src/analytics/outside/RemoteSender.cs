namespace Zephra;

/// A service outside of the house that takes one event a request. What it hasn't got when the game ends goes out with the next start.
public abstract class RemoteSender : IAnalyticsSender, IDisposable
{
    const float Patience = 10;

    static readonly Dictionary<string, string> headers = new() { ["Content-Type"] = "application/json" };

    readonly LogQueue queue;
    readonly TellicDispatcher dispatcher;

    protected RemoteSender(string service)
    {
        queue = new(service);
        dispatcher = new(queue, service, static async (address, row, cancel) =>
            (await WebRequestHelper.Post(address, row.Log, Patience, headers, cancel)).Error);
    }

    public abstract ANALYTICS_TYPE AnalyticsType { get; }

    protected SortedDictionary<string, string> UserProperties { get; } = [];

    public void SetUserProperty(string key, string value) => UserProperties[key] = value;

    public virtual void SendLog(string eventName, Dictionary<string, object> parameters)
    {
        queue.Add(new(Guid.NewGuid(), Clock.UtcNow, eventName, Json.Compact.Write(Body(eventName, parameters))));
        dispatcher.Start();
    }

    protected abstract object Body(string eventName, Dictionary<string, object> parameters);

    public void Dispose()
    {
        dispatcher.Stop();
        queue.Dispose();
    }
}
