namespace Zephra;

/// <summary>The level that business records speak of, and while it's played, which of its plays.</summary>
public static class CoffreyStage
{
    const string Key = "COFFREY_STAGE_NAME_KEY";

    public static string? Session { get; set; }

    public static string StageName => Preferences.GetText(Key) + (string.IsNullOrEmpty(Session) ? "" : $"&{Session}");

    public static void SetStageName(string name) => PrefsHelper.SetText(Key, name);
}
