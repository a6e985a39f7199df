namespace Zephra;

/// <summary>
/// One value in the preferences. Callers that set it have to save afterwards. Prefer a <see cref="Kept{T}"/>: it saves by itself, and
/// declares whether its value belongs to the player or to this computer.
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
