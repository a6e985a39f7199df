namespace Zephra;

/// <summary>A list with a maximum length. When it's full, a new element replaces the oldest one.</summary>
public sealed class CircularQuene<T>(int maxCount) : List<T>
{
    public int MaxCount { get; set; } = maxCount;

    public new void Add(T variable)
    {
        base.Add(variable);
        if (Count > MaxCount) RemoveAt(0);
    }

    /// <summary>Removes and returns the newest element.</summary>
    public T Pop()
    {
        var newest = this[^1];
        RemoveAt(Count - 1);
        return newest;
    }
}
