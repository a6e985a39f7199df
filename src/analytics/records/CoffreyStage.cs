namespace Zephra;

/// <summary>The level that business records belong to and, while it's played, the number of its play.</summary>
public static class CoffreyStage
{
    static readonly Kept<string> stage = new("COFFREY_STAGE_NAME_KEY", "");

    public static string? Session { get; set; }

    public static string StageName => stage.Value + (string.IsNullOrEmpty(Session) ? "" : $"&{Session}");

    public static void SetStageName(string name) => stage.Value = name;
}
