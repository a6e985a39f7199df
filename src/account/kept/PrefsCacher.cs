namespace Zephra;

/// <summary>
/// A cache for preferences: each is read once per player. If other code writes a preference later, the cached value stays, even if it's the
/// default.
/// </summary>
public static class PrefsCacher
{
    internal static readonly PerPlayer<Dictionary<(string Key, Type Type), object>> Cache = new(() => []);

    public static int GetInt(string key, int defaultValue = 0) => new CachedIntPrefs(key).Get(defaultValue);
    public static float GetFloat(string key, float defaultValue = 0) => new CachedFloatPrefs(key).Get(defaultValue);
    public static string GetString(string key, string defaultValue = "") => new CachedStringPrefs(key).Get(defaultValue);

    public static void SetInt(string key, int value) => new CachedIntPrefs(key).Set(value);
    public static void SetFloat(string key, float value) => new CachedFloatPrefs(key).Set(value);
    public static void SetString(string key, string value) => new CachedStringPrefs(key).Set(value);

    /// <summary>Clears the cache. The preferences themselves stay as they are.</summary>
    public static void Clear() => Cache.Value.Clear();
}

public abstract class CachedPrefs<T>(string key) : TypedPrefs<T>(key) where T : notnull
{
    public override T Get(T defaultValue)
    {
        if (!PrefsCacher.Cache.Value.TryGetValue((Key, typeof(T)), out object? value))
            PrefsCacher.Cache.Value.Add((Key, typeof(T)), value = base.Get(defaultValue));
        return (T)value;
    }

    public override void Set(T value)
    {
        PrefsCacher.Cache.Value[(Key, typeof(T))] = value;
        base.Set(value);
    }
}

public sealed class CachedIntPrefs(string key) : CachedPrefs<int>(key);
public sealed class CachedFloatPrefs(string key) : CachedPrefs<float>(key);
public sealed class CachedStringPrefs(string key) : CachedPrefs<string>(key);
public sealed class CachedDateTimePrefs(string key, DateTime defaultValue) : DateTimePrefs(new CachedStringPrefs(key), defaultValue);
