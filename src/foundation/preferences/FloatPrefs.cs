namespace Zephra;

/// <summary>One number in the player's preferences, saved with every write.</summary>
public sealed class FloatPrefs(string key)
{
    public float Get(float defaultValue = 0) => Preferences.GetFloat(key, defaultValue);
    public void Set(float value) => PrefsHelper.SetFloat(key, value);
}
