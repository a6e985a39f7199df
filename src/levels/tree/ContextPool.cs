namespace Zephra;

/// <summary>
/// A list of the objects that have read their records since the data tree was loaded. It only keeps them in memory: nothing reads the list.
/// </summary>
public static class ContextPool
{
    static readonly List<object> instances = [];

    public static void Add(object holder)
    {
        lock (instances) instances.Add(holder);
    }

    /// <summary>Called before another data tree is read.</summary>
    public static void Reset()
    {
        lock (instances) instances.Clear();
    }
}
