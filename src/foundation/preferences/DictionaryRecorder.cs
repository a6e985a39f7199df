namespace Zephra;

/// Forgets everything with the program. A key may hold one value of each type.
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

    public void DeleteKey(string key)
    {
        foreach (var at in values.Keys.Where(at => at.Key == key).ToArray()) values.Remove(at);
    }

    public void SaveAll() { }
}
