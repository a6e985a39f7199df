namespace Zephra;

/// <summary>Brings the text files of levels that somebody made in the game to those who put them into the next one.</summary>
public static class LevelMail
{
    public static string[] FilesIn(string folder) =>
        Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal)] : [];

    public static Mail Write(string receiver, string folder, string author) =>
        new(receiver, $"[모바일에디터.{PlatformContext.AppID}.{App.Version}]({author})", "created from mobile level editor",
            BasePath: folder, AttachmentPaths: FilesIn(folder));
}
