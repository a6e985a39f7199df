namespace Zephra;

/// <summary>
/// Caches a service's answer for some seconds. Only one fetch runs at a time. If a fetch fails and there's a fallback, the cache takes the
/// fallback's value.
/// </summary>
public sealed class TimerCache<T>(double seconds, Func<Task<T?>> fetch, Func<T?>? fallback = null) where T : class
{
    Task running = Task.CompletedTask;
    double updated;

    /// <summary>Raised with every new answer.</summary>
    public event Action<T>? OnUpdateCache;

    /// <summary>The cached answer, or null if there's none yet.</summary>
    public T? Data { get; private set; }

    /// <summary>Whether no fetch is under way.</summary>
    public bool IsReady => running.IsCompleted;

    public bool IsReservedUpdate { get; private set; }

    /// <summary>Whether the next request goes to the service instead of the cache.</summary>
    public bool IsWillUpdate => Data == null || IsReservedUpdate || Clock.SinceStart - updated > seconds;

    /// <summary>Makes the next request go to the service, even if the cached answer isn't old yet.</summary>
    public void ReserveUpdate() => IsReservedUpdate = true;

    /// <summary>
    /// Returns the cached answer, or asks the service. Callers who find a fetch under way share its outcome, also if it fails.
    /// </summary>
    public async Task<T?> GetDataAsync()
    {
        bool isShared = !IsReady;
        while (!IsReady) await running;
        if (isShared ? IsReservedUpdate : IsWillUpdate) await (running = Update());
        return Data;
    }

    async Task Update()
    {
        IsReservedUpdate = false;
        if ((await fetch() ?? fallback?.Invoke()) is { } data) Set(data);
    }

    /// <summary>Stores data that came with the answer to another request.</summary>
    public void Set(T data)
    {
        Data = data;
        updated = Clock.SinceStart;
        OnUpdateCache.Call(data);
    }
}
