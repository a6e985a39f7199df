/*
 * Splits an event into its single listeners and runs each through Guard.Try, which logs an
 * exception under that listener's name and lets the next one run.
 */
namespace Zephra.Engine;

/// <summary>Calls all listeners of an event, even if one of them throws.</summary>
public static class Listeners
{
    /// <summary>
    /// An event without listeners is null, which enumerates as empty, so callers needn't check.
    /// </summary>
    public static void Call(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Guard.Try(listener, listener, listener => listener());
    }

    public static void Call<T>(this Action<T>? listeners, T value)
    {
        // The tuple carries the value in, so the lambda captures nothing and allocates no closure.
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard.Try(listener, (listener, value), call => call.listener(call.value));
    }

    public static void Call<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard.Try(listener, (listener, first, second), call => call.listener(call.first, call.second));
    }
}
