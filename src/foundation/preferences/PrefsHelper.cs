namespace Zephra;

/// <summary>Typed access to the preferences. Callers that write have to save afterwards.</summary>
public static class PrefsHelper
{
    public static bool GetBool(string key, bool defaultValue = false) => Preferences.GetInt(key, defaultValue ? 1 : 0) == 1;
    public static void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);

    public static int GetInt(string key) => Preferences.GetInt(key);
    public static void SetInt(string key, int value) => Preferences.SetInt(key, value);

    /// <summary>Returns the earliest possible date if there's no such value.</summary>
    public static DateTime GetDate(string key) => new DateTimePrefs(key, DateTime.MinValue).Get();
    public static void SetDate(string key, DateTime value) => new DateTimePrefs(key, DateTime.MinValue).Set(value);

    // ---- Objects as JSON with the names of derived types. Only the types in `kinds` are read back ----

    public static void SaveJson(string key, object? value, params Type[] kinds) => Preferences.SetText(key, Json.Typed(kinds).Write(value));

    /// <summary>Returns a new object if there's no such value. Throws a JsonException if the text is damaged.</summary>
    public static T? LoadJson<T>(string key, params Type[] kinds) where T : new() =>
        Preferences.GetText(key) is { Length: > 0 } text ? Json.Typed(kinds).Read<T>(text) : new();
}
