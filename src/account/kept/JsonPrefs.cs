namespace Zephra;

/// <summary>An object in the preferences, which is read once per player. After Set, the caller has to save the preferences.</summary>
public sealed class JsonPrefs<T>(string key) where T : class
{
    readonly PerPlayer<T?> cache = new();

    public T? Get(T? defaultValue = null) =>
        cache.Value ?? (Preferences.GetText(key) is { Length: > 0 } text ? cache.Value = Json.Compact.Read<T>(text) : defaultValue);

    public void Set(T? value)
    {
        Preferences.SetText(key, Json.Compact.Write(value));
        cache.Value = value;
    }
}
