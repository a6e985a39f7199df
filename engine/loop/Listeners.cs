namespace Zephra.Engine;

/// Calls all listeners of an event, also when one of them fails.
public static class Listeners
{
    public static void Call(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception e)
            {
                Report(listener, e);
            }
        }
    }

    public static void Call<T>(this Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(value);
            }
            catch (Exception e)
            {
                Report(listener, e);
            }
        }
    }

    public static void Call<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(first, second);
            }
            catch (Exception e)
            {
                Report(listener, e);
            }
        }
    }

    static void Report(Delegate listener, Exception e) =>
        Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed", e);
}
