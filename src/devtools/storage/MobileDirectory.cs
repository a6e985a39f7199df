namespace Zephra;

/// <summary>Folders by short paths, as in <see cref="MobileFile"/>.</summary>
public static class MobileDirectory
{
    public static bool Exists(string shortPath) => Directory.Exists(MobileFile.GetFullPath(shortPath));

    /// <summary>Creates the folder and all its parents.</summary>
    public static void CreateDirectory(string shortPath) => Directory.CreateDirectory(MobileFile.GetFullPath(shortPath));
}
