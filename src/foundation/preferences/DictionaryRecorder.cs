namespace Zephra;

/// <summary>Keeps values in memory until the program ends. A key may have one value of each type.</summary>
public sealed class DictionaryRecorder : IRecorder
{
    readonly Dictionary<(string Key, Type Type), object?> values = [];

    public T Get<T>(string key, T defaultValue) => values.TryGetValue((key, typeof(T)), out var value) ? (T)value! : defaultValue;

    public bool Set<T>(string key, T value)
    {
        values[(key, typeof(T))] = value;
        return true;
    }

    public bool HasKey(string key) => values.Keys.Any(at => at.Key == key);

    public bool DeleteKey(string key)
    {
        var deleted = values.Keys.Where(at => at.Key == key).ToArray();
        foreach (var at in deleted) values.Remove(at);
        return deleted.Length > 0;
    }

    public void SaveAll() { }
}
