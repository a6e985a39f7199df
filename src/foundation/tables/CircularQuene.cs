namespace Zephra;

/// <summary>A list that drops its oldest element once it holds more than it may.</summary>
public sealed class CircularQuene<T>(int maxCount) : List<T>
{
    public int MaxCount { get; set; } = maxCount;

    public new void Add(T variable)
    {
        base.Add(variable);
        if (Count > MaxCount) RemoveAt(0);
    }

    /// <summary>Takes the newest.</summary>
    public T Pop()
    {
        var newest = this[^1];
        RemoveAt(Count - 1);
        return newest;
    }
}
