namespace QarthModule.TeamRef;

/// <summary>Debounces values that come in bursts: when no new value has come for `duration` seconds, the last one is passed on.</summary>
public class ThrottleAction<T>(double duration)
{
    readonly PerRun<bool> isWaiting = new();
    double rest;
    T data = default!;

    public event Action<T>? OnEventAction;

    public void ThrottleInvoke(T value)
    {
        data = value;
        rest = duration;
        if (!isWaiting.Value) Wait().Forget();
    }

    async Task Wait()
    {
        isWaiting.Value = true;
        for (; rest > 0; rest -= Clock.FrameDelta) await After.Frame();
        isWaiting.Value = false;
        OnEventAction.Call(data);
    }
}

/// <summary>A variant for two values that belong together.</summary>
public sealed class ThrottleAction<T1, T2>(double duration) : ThrottleAction<(T1, T2)>(duration)
{
    public void ThrottleInvoke(T1 first, T2 second) => ThrottleInvoke((first, second));
}
