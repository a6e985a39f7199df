namespace Zephra;

/// <summary>Works on folders by short paths, as <see cref="MobileFile"/> does on files.</summary>
public static class MobileDirectory
{
    public static bool Exists(string shortPath) => Directory.Exists(MobileFile.GetFullPath(shortPath));

    /// <summary>Creates the folder and all its parents.</summary>
    public static void CreateDirectory(string shortPath) => Directory.CreateDirectory(MobileFile.GetFullPath(shortPath));
}
