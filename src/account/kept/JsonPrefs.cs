namespace Zephra;

/// <summary>An object in the preferences, which is read once per player. Callers that set it have to save afterwards.</summary>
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
