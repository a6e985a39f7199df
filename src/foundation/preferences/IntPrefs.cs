namespace Zephra;

/// <summary>One number in the player's preferences, saved with every write.</summary>
public sealed class IntPrefs(string key)
{
    public int Get(int defaultValue = 0) => Preferences.GetInt(key, defaultValue);
    public void Set(int value) => PrefsHelper.SetInt(key, value);
}
