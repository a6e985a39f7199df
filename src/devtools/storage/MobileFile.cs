namespace Zephra;

/// <summary>Files by short paths, which begin where the program keeps its data. A whole path stays what it is.</summary>
public static class MobileFile
{
    public static string GetFullPath(string shortPath) => Path.Combine(Folders.Data, shortPath);

    public static bool Exists(string shortPath) => File.Exists(GetFullPath(shortPath));

    public static void Move(string shortSourceFilePath, string shortDestFilePath) =>
        File.Move(GetFullPath(shortSourceFilePath), GetFullPath(shortDestFilePath));

    /// <summary>With the folders that lead there. The old file stays whole until the new one is.</summary>
    public static void WriteAllText(string shortPath, string content) => SafeFile.Write(GetFullPath(shortPath), content);

    /// <summary>An empty file to write into; the caller closes it.</summary>
    public static StreamWriter CreateText(string shortPath) => File.CreateText(GetFullPath(shortPath));
}
