namespace Zephra.Backends.Tests;

/// <summary>Tests of a sender, by which the game reports events to a service.</summary>
public abstract class SenderTests<T> : TestServices where T : QueueSender, new()
{
    T sender = Add();

    public override void Dispose()
    {
        Remove();
        LogQueue.DeleteAll();
        base.Dispose();
    }

    static T Add()
    {
        var sender = new T();
        Assert.True(AnalyticsHelper.AddSender(sender));
        return sender;
    }

    void Remove()
    {
        AnalyticsHelper.RemoveSender(sender);
        sender.Dispose();
    }

    /// <summary>Replaces the sender by a new one, as the next start of the program does.</summary>
    protected void ReplaceSender(Action? meanwhile = null)
    {
        Remove();
        meanwhile?.Invoke();
        sender = Add();
    }
}
