namespace Zephra;

/// <summary>For a service outside of the house that takes one event a request.</summary>
public abstract class RemoteSender(string service) : QueueSender(service, service, static async (address, row, cancel) =>
    (await WebRequestHelper.Post(address, row.Log, Patience, headers, cancel)).Error)
{
    const float Patience = 10;

    static readonly Dictionary<string, string> headers = new() { ["Content-Type"] = "application/json" };

    public override void SendLog(string eventName, Dictionary<string, object> parameters) =>
        Send(new(Guid.NewGuid(), Clock.UtcNow, eventName, Json.Compact.Write(Body(eventName, parameters))));

    protected abstract object Body(string eventName, Dictionary<string, object> parameters);
}
