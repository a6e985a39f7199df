namespace Zephra;

/// <summary>
/// Reads and writes developers' level files, which are separate from the game's own ones. Their folders are nested: data set, category,
/// package. A level's name is its number or a text. If a file can't be read or written, an IOException says why.
/// </summary>
public static class MobileStorage
{
    public const string DEFAULT_CATEGORY = "000_NORMAL", DEFAULT_PACKAGE = "000_NORMAL";

    /// <summary>The packages of the holidays and of the extreme levels.</summary>
    public static readonly string[] PACKAGES =
    [
        "001_VALENTINE", "002_EASTER", "003_MOTHERSDAY", "004_SUMMER", "005_HALLOWEEN", "006_THANKSGIVINGDAY", "007_CHRISTMAS",
        "008_EXTREME", "009_FIREWORKS",
    ];

    // ---- Where the files are ----

    public static string GetPostfix() => Root.postfix is { Length: > 0 } set ? set : DataSetHandler.MasterName;

    /// <summary>Returns the folder with the game's sources.</summary>
    public static string GetProjectRootPath() => Path.GetFullPath(Path.Combine(Resources.Root, ".."));

    public static string GetBasePath() => MobileFile.GetFullPath(Path.Combine("Data", GetPostfix()));

    public static string MakeFilePath(object levelIndex, string category = DEFAULT_CATEGORY, string package = DEFAULT_PACKAGE) =>
        Path.Join(GetBasePath(), category, package, $"{levelIndex}.txt");

    public static string MakeZeroPadded(int levelIndex) => $"{levelIndex:D3}";

    // ---- Single files ----

    public static bool IsExistFile(object levelIndex, string category = DEFAULT_CATEGORY, string package = DEFAULT_PACKAGE) =>
        File.Exists(MakeFilePath(levelIndex, category, package));

    public static string ReadText(object levelIndex, string category = DEFAULT_CATEGORY, string package = DEFAULT_PACKAGE) =>
        File.ReadAllText(MakeFilePath(levelIndex, category, package));

    public static void WriteText(object levelIndex, string content, string category = DEFAULT_CATEGORY, string package = DEFAULT_PACKAGE) =>
        MobileFile.WriteAllText(MakeFilePath(levelIndex, category, package), content);

    /// <summary>Writes a text file. The path is given without the extension; a relative path begins in the data set's folder.</summary>
    public static void WriteTextToAbsPath(string absPath, string content) =>
        MobileFile.WriteAllText(Path.Combine(GetBasePath(), $"{absPath}.txt"), content);

    public static void DeleteFile(int levelIndex, string category = DEFAULT_CATEGORY, string package = DEFAULT_PACKAGE) =>
        File.Delete(MakeFilePath(levelIndex, category, package));

    public static void MoveFile(object src, object dst, string srcCategory = DEFAULT_CATEGORY, string srcPackage = DEFAULT_PACKAGE,
        string dstCategory = DEFAULT_CATEGORY, string dstPackage = DEFAULT_PACKAGE)
    {
        string target = MakeFilePath(dst, dstCategory, dstPackage);
        Touch(target);
        File.Move(MakeFilePath(src, srcCategory, srcPackage), target);
    }

    // ---- Folders ----

    /// <summary>Creates the folder for a file.</summary>
    public static void Touch(string path) => Directory.CreateDirectory(Path.GetDirectoryName(path)!);

    /// <summary>
    /// Copies all files with an extension, such as ".txt", and the folders that they're in. Replaces files that are there already.
    /// </summary>
    public static void CopyFolder(string sourceFolder, string destFolder, string extension)
    {
        Directory.CreateDirectory(destFolder);
        foreach (string source in Directory.GetFiles(sourceFolder).Where(file => Path.GetExtension(file) == extension))
        {
            string destination = Path.Combine(destFolder, Path.GetFileName(source));
            Debugger.Warning($"Storage : {(File.Exists(destination) ? "Overwrite" : "Copy")}({source}) , ({destination})");
            File.Copy(source, destination, overwrite: true);
        }
        foreach (string folder in Directory.GetDirectories(sourceFolder))
            CopyFolder(folder, Path.Combine(destFolder, Path.GetFileName(folder)), extension);
    }
}
