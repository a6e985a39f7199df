namespace Zephra.Engine;

/// <summary>
/// The components that are called every frame or step, in the order in which they were added. The called methods may add and remove
/// components.
/// </summary>
sealed class Hooks<T>(Action<T> call) where T : class
{
    readonly List<T?> items = [];
    int gaps;

    public void Add(T item) => items.Add(item);

    public void Remove(T item)
    {
        int at = items.LastIndexOf(item);
        if (at < 0) return;
        items[at] = null;
        gaps++;
    }

    /// <summary>Calls all components. A component that is added during these calls is called from the next time on.</summary>
    public void Call()
    {
        int count = items.Count;
        for (int i = 0; i < count; i++)
            if (items[i] is { } item) Guard.Try(item, call);
        if (gaps == 0) return;
        items.RemoveAll(item => item == null);
        gaps = 0;
    }

    /// <summary>Calls all components, also those that are added during these calls, and removes them.</summary>
    public void CallOnce()
    {
        for (int i = 0; i < items.Count; i++)
            if (items[i] is { } item) Guard.Try(item, call);
        items.Clear();
        gaps = 0;
    }
}
