namespace Zephra;

/// <summary>A dictionary of dictionaries. Looking up a missing first key creates its inner dictionary.</summary>
public sealed class MultiKeyDictionary<T1, T2, T3> : Dictionary<T1, Dictionary<T2, T3>> where T1 : notnull where T2 : notnull
{
    public new Dictionary<T2, T3> this[T1 key]
    {
        get
        {
            if (!TryGetValue(key, out var inner)) Add(key, inner = []);
            return inner;
        }
    }

    public bool ContainsKey(T1 first, T2 second) => TryGetValue(first, out var inner) && inner.ContainsKey(second);
}
