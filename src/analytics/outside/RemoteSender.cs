namespace Zephra;

/// <summary>The base of senders for outside services that take one event per request.</summary>
public abstract class RemoteSender(string service) : QueueSender(service, service, async (address, row, cancel) =>
    (await WebRequestHelper.Post(address, row.Log, TimeoutSeconds, headers, cancel)).Error)
{
    const float TimeoutSeconds = 10;

    static readonly Dictionary<string, string> headers = new() { ["Content-Type"] = "application/json" };

    /// <summary>
    /// Queues an event. Its JSON is written on the queue's thread, because writing the first one takes longer than a frame.
    /// </summary>
    public override void SendLog(string eventName, EventParameters parameters)
    {
        object body = Body(eventName, parameters);
        Send(new(Guid.NewGuid(), Clock.UtcNow, eventName, new Lazy<string>(() => Json.Compact.Write(body))));
    }

    protected abstract object Body(string eventName, EventParameters parameters);
}
