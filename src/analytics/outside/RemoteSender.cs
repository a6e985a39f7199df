namespace Zephra;

/// A service outside of the house that takes one event a request. What can't be sent soon is let go.
public abstract class RemoteSender(string service) : IAnalyticsSender
{
    const int MostWaiting = 100;
    const float Patience = 10;

    static readonly Dictionary<string, string> headers = new() { ["Content-Type"] = "application/json" };

    readonly Queue<object> waiting = new();
    bool isSending;

    public abstract ANALYTICS_TYPE AnalyticsType { get; }

    protected SortedDictionary<string, string> UserProperties { get; } = [];

    public void SetUserProperty(string key, string value) => UserProperties[key] = value;

    public virtual void SendLog(string eventName, Dictionary<string, object> parameters)
    {
        if (waiting.Count >= MostWaiting) return;
        waiting.Enqueue(Body(eventName, parameters));
        if (!isSending) Send().Forget();
    }

    protected abstract object Body(string eventName, Dictionary<string, object> parameters);

    async Task Send()
    {
        isSending = true;
        try
        {
            if (await Server.Address(ConfigManager.Get(service, "url", "")) is { } address)
                while (waiting.TryDequeue(out object? body)) await WebRequestHelper.Post(address, Json.Compact.Write(body), Patience, headers);
            else waiting.Clear();
        }
        finally
        {
            isSending = false;
        }
    }
}
