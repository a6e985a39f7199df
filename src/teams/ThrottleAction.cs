namespace QarthPlatform.Trovan;

/// <summary>
/// Tells the latest of values that come in bursts, once a burst. Every further value shortens the wait. What comes while listeners are told
/// is told with the next one.
/// </summary>
public sealed class ThrottleAction<T>(double duration)
{
    const double Haste = 0.8;

    readonly PerWorld<bool> isWaiting = new();
    double rest;
    T data = default!;

    event Action<T>? onEventAction;

    public void AddListener(Action<T> listener) => onEventAction += listener;
    public void RemoveListener(Action<T> listener) => onEventAction -= listener;

    public void ThrottleInvoke(T value)
    {
        data = value;
        rest *= Haste;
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

/// <summary>Two values that belong together, and are told at once.</summary>
public sealed class ThrottleAction<T1, T2>
{
    event Action<T1, T2>? onEventAction;

    public void AddListener(Action<T1, T2> listener) => onEventAction += listener;
    public void RemoveListener(Action<T1, T2> listener) => onEventAction -= listener;

    public void InvokeImmediately(T1 first, T2 second) => onEventAction.Call(first, second);
}
