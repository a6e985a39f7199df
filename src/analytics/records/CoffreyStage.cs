namespace Zephra;

/// <summary>The level that business records speak of, and while it's played, which of its plays.</summary>
public static class CoffreyStage
{
    static readonly Kept<string> stage = new("COFFREY_STAGE_NAME_KEY", "");

    public static string? Session { get; set; }

    public static string StageName => stage.Value + (string.IsNullOrEmpty(Session) ? "" : $"&{Session}");

    public static void SetStageName(string name) => stage.Value = name;
}
