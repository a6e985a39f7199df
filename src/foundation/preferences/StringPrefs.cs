namespace Zephra;

/// <summary>One text in the player's preferences, saved with every write.</summary>
public sealed class StringPrefs(string key)
{
    public string Get(string defaultValue = "") => Preferences.GetText(key, defaultValue);
    public void Set(string value) => PrefsHelper.SetText(key, value);
}
