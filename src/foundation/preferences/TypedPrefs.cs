namespace Zephra;

/// <summary>
/// One value in the preferences, as it's written there. Whoever sets it saves them afterwards; a Kept does that by itself, and knows whose
/// the value is.
/// </summary>
public abstract class TypedPrefs<T>(string key) where T : notnull
{
    protected string Key => key;

    public virtual T Get(T defaultValue) => Preferences.Find(key) is T found ? found : defaultValue;
    public virtual void Set(T value) => Preferences.Set(key, value);
}

public sealed class IntPrefs(string key) : TypedPrefs<int>(key);
public sealed class FloatPrefs(string key) : TypedPrefs<float>(key);
public sealed class StringPrefs(string key) : TypedPrefs<string>(key);
