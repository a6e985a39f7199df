namespace Zephra;

/// <summary>For an outside service that takes one event per request.</summary>
public abstract class RemoteSender(string service) : QueueSender(service, service, static async (address, row, cancel) =>
    (await WebRequestHelper.Post(address, row.Log, TimeoutSeconds, headers, cancel)).Error)
{
    const float TimeoutSeconds = 10;

    static readonly Dictionary<string, string> headers = new() { ["Content-Type"] = "application/json" };

    /// <summary>The JSON is written on the queue's thread: the first time that takes longer than a frame may.</summary>
    public override void SendLog(string eventName, EventParameters parameters)
    {
        object body = Body(eventName, parameters);
        Send(new(Guid.NewGuid(), Clock.UtcNow, eventName, new Lazy<string>(() => Json.Compact.Write(body))));
    }

    protected abstract object Body(string eventName, EventParameters parameters);
}
