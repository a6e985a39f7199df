namespace Zephra.Backends.Tests;

/// A game that tells a service what happens in it.
public abstract class SenderTests<T> : TestServices where T : QueueSender, new()
{
    T sender = Add();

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

    /// As at the program's end and its next start.
    protected void ReplaceSender(Action? meanwhile = null)
    {
        Remove();
        meanwhile?.Invoke();
        sender = Add();
    }

    public override void Dispose()
    {
        Remove();
        LogQueue.DeleteAll();
        base.Dispose();
    }
}
