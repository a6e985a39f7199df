namespace Zephra;

/// <summary>Mails levels that were made in the game's editor, as text files, to the people who add them to the next version.</summary>
public static class LevelMail
{
    /// <summary>
    /// Finds the level files of a data set that is named after its author. Its folders end with the author's name, such as "main.ann". Only
    /// folders of the master data set have no such ending.
    /// </summary>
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
