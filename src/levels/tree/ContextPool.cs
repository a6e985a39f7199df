namespace Zephra;

/// <summary>
/// Keeps objects in memory once their records have been read, until another data tree is loaded. Otherwise unsaved changes would be lost.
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
