namespace Zephra;

/// Yes-or-no values and whole objects in the player's preferences, saved with every write.
public static class PrefsHelper
{
    public static bool GetBool(string key, bool fallback = false) => Preferences.GetInt(key, fallback ? 1 : 0) == 1;

    public static void SetBool(string key, bool value)
    {
        Preferences.SetInt(key, value ? 1 : 0);
        Preferences.Save();
    }

    /// A new T where there is none or its text is damaged.
    public static T LoadJson<T>(string key) where T : new()
    {
        string text = Preferences.GetText(key);
        if (text == "") return new();
        if (Json.Saved.TryRead(text, out T? value, out string error)) return value;
        Debugger.Error($"PrefsHelper.LoadJson: \"{key}\" holds no {typeof(T).Name}: {error}");
        return new();
    }

    public static void SaveJson(string key, object value)
    {
        Preferences.SetText(key, Json.Saved.Write(value));
        Preferences.Save();
    }
}
