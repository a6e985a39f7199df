namespace Zephra;

/// <summary>Whatever has had its record read lives as long as the data tree, and what has changed in the record with it.</summary>
public static class ContextPool
{
    static readonly List<object> instances = [];

    public static void Add(object holder)
    {
        lock (instances) instances.Add(holder);
    }

    /// <summary>Another tree is about to be read.</summary>
    public static void Reset()
    {
        lock (instances) instances.Clear();
    }
}
