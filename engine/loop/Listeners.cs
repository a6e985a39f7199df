namespace Zephra.Engine;

/// Calls all listeners of an event, also when one of them fails.
public static class Listeners
{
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
                Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed", e);
            }
        }
    }
}
