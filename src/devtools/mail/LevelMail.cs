namespace Zephra;

/// <summary>Brings the text files of levels that somebody made in the game to those who put them into the next one.</summary>
public static class LevelMail
{
    /// <summary>The author is a data set. Its own levels lie in folders that end in its name; only the master's have no such end.</summary>
    public static string[] FilesIn(string folder, string author)
    {
        string end = author == DataSetHandler.MasterName ? "" : $".{author}";
        return Directory.Exists(folder)
            ? [.. Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories)
                .Where(file => Path.GetExtension(Path.GetDirectoryName(Path.GetRelativePath(folder, file))) == end)
                .Order(StringComparer.Ordinal)]
            : [];
    }

    public static Mail Write(string receiver, string folder, string author) =>
        new(receiver, $"[모바일에디터.{PlatformContext.AppID}.{App.Version}]({author})", "created from mobile level editor",
            BasePath: folder, AttachmentPaths: FilesIn(folder, author));
}
