namespace Zephra.Backends.Tests;

/// <summary>A game that tells a service what happens in it.</summary>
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

    /// <summary>As at the program's end and its next start.</summary>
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
