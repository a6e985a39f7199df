namespace Zephra;

/// <summary>Writes to the player's preferences that are saved at once, and the kinds of values that those don't know themselves.</summary>
public static class PrefsHelper
{
    public static bool GetBool(string key, bool fallback = false) => Preferences.GetInt(key, fallback ? 1 : 0) == 1;
    public static void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);

    public static void SetInt(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
    }

    /// <summary>Remembers that something happened: its key is there from then on.</summary>
    public static void SetDone(string key, bool done)
    {
        if (done) Preferences.SetInt(key, 1);
        else Preferences.Delete(key);
        Preferences.Save();
    }

    public static void SetFloat(string key, float value)
    {
        Preferences.SetFloat(key, value);
        Preferences.Save();
    }

    public static void SetText(string key, string value)
    {
        Preferences.SetText(key, value);
        Preferences.Save();
    }

    /// <summary>A new T where there is none or its text is damaged. The kinds are those that it was saved with.</summary>
    public static T LoadJson<T>(string key, params Type[] kinds) where T : new()
    {
        string text = Preferences.GetText(key);
        if (text == "") return new();
        if (Json.Typed(kinds).TryRead(text, out T? value, out string error)) return value;
        Debugger.Error($"PrefsHelper.LoadJson: \"{key}\" holds no {typeof(T).Name}: {error}");
        return new();
    }

    /// <summary>
    /// Members may hold other types than declared only where these are told: nothing of them is lost, and no text has other ones created.
    /// </summary>
    public static void SaveJson(string key, object value, params Type[] kinds) => SetText(key, Json.Typed(kinds).Write(value));
}
