namespace Zephra;

/// <summary>
/// What a service told last, good for a while. One fetch at a time; a new one that was asked for meanwhile follows. Where a fetch brings
/// nothing, the fallback may know something.
/// </summary>
public sealed class TimerCache<T>(double seconds, Func<Task<T?>> fetch, Func<T?>? fallback = null) where T : class
{
    Task running = Task.CompletedTask;
    double updated;

    /// <summary>Told with every new answer.</summary>
    public event Action<T>? OnUpdateCache;

    /// <summary>The last good one.</summary>
    public T? Data { get; private set; }

    /// <summary>No fetch is under way.</summary>
    public bool IsReady => running.IsCompleted;

    public bool IsReservedUpdate { get; private set; }

    /// <summary>The next question goes to the service.</summary>
    public bool IsWillUpdate => Data == null || IsReservedUpdate || Clock.SinceStart - updated > seconds;

    public void ReserveUpdate() => IsReservedUpdate = true;

    public async Task<T?> GetDataAsync()
    {
        while (!IsReady) await running;
        if (IsWillUpdate) await (running = Update());
        return Data;
    }

    async Task Update()
    {
        IsReservedUpdate = false;
        if ((await fetch() ?? fallback?.Invoke()) is { } data) Set(data);
    }

    /// <summary>Takes data that another answer has brought along.</summary>
    public void Set(T data)
    {
        (Data, updated) = (data, Clock.SinceStart);
        OnUpdateCache.Call(data);
    }
}
