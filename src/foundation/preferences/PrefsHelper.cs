namespace Zephra;

/// <summary>
/// Objects in the preferences whose members may hold subclasses of what's declared: those are named in the text, so only the kinds given
/// here are read back. Whoever writes saves the preferences afterwards.
/// </summary>
public static class PrefsHelper
{
    public static void SaveJson(string key, object? value, params Type[] kinds) =>
        Preferences.SetText(key, Json.Typed(kinds).Write(value));

    /// <summary>A new one where nothing is kept. Fails with a JsonException where the text is damaged.</summary>
    public static T? LoadJson<T>(string key, params Type[] kinds) where T : new() =>
        Preferences.GetText(key) is { Length: > 0 } text ? Json.Typed(kinds).Read<T>(text) : new();
}
