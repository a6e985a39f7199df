namespace Zephra;

/// <summary>Works on files by short paths, which are relative to the program's data folder. Full paths are used as they are.</summary>
public static class MobileFile
{
    public static string GetFullPath(string shortPath) => Path.Combine(Folders.Data, shortPath);

    public static bool Exists(string shortPath) => File.Exists(GetFullPath(shortPath));

    public static void Move(string shortSourceFilePath, string shortDestFilePath) =>
        File.Move(GetFullPath(shortSourceFilePath), GetFullPath(shortDestFilePath));

    /// <summary>Writes a text file, and creates missing folders. An old file is only replaced when the new one is complete.</summary>
    public static void WriteAllText(string shortPath, string content) => SafeFile.Write(GetFullPath(shortPath), content);

    /// <summary>Creates an empty file. The caller has to close it.</summary>
    public static StreamWriter CreateText(string shortPath) => File.CreateText(GetFullPath(shortPath));
}
