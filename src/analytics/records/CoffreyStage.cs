namespace Zephra;

/// <summary>
/// The level that entries of the business log belong to. While the level is played, its name is followed by an id of the play.
/// </summary>
public static class CoffreyStage
{
    static readonly Kept<string> stage = new("COFFREY_STAGE_NAME_KEY", "");

    public static string? Session { get; set; }

    public static string StageName => stage.Value + (string.IsNullOrEmpty(Session) ? "" : $"&{Session}");

    public static void SetStageName(string name) => stage.Value = name;
}
