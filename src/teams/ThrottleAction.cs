namespace QarthPlatform.Trovan;

/// <summary>
/// Collects values that come in bursts, and passes on the last one of each burst. Every further value shortens the wait. Values that come
/// while listeners are being called are passed on with the next burst.
/// </summary>
public sealed class ThrottleAction<T>(double duration)
{
    /// <summary>The share of the remaining wait that is left after a further value.</summary>
    const double ShareLeft = 0.8;

    readonly PerRun<bool> isWaiting = new();
    double rest;
    T data = default!;

    event Action<T>? onEventAction;

    public void AddListener(Action<T> listener) => onEventAction += listener;
    public void RemoveListener(Action<T> listener) => onEventAction -= listener;

    public void ThrottleInvoke(T value)
    {
        data = value;
        rest *= ShareLeft;
        if (!isWaiting.Value) Throttle().Forget();
    }

    async Task Throttle()
    {
        isWaiting.Value = true;
        for (rest = duration; rest > 0; rest -= Clock.FrameDelta) await After.Frame();
        onEventAction.Call(data);
        isWaiting.Value = false;
    }
}

/// <summary>An event with two values. It's raised without delay.</summary>
public sealed class ThrottleAction<T1, T2>
{
    event Action<T1, T2>? onEventAction;

    public void AddListener(Action<T1, T2> listener) => onEventAction += listener;
    public void RemoveListener(Action<T1, T2> listener) => onEventAction -= listener;

    public void InvokeImmediately(T1 first, T2 second) => onEventAction.Call(first, second);
}
