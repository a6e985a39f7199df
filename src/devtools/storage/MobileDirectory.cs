namespace Zephra;

/// <summary>Folders by short paths, as <see cref="MobileFile"/> has them.</summary>
public static class MobileDirectory
{
    public static bool Exists(string shortPath) => Directory.Exists(MobileFile.GetFullPath(shortPath));

    /// <summary>With all folders above it.</summary>
    public static void CreateDirectory(string shortPath) => Directory.CreateDirectory(MobileFile.GetFullPath(shortPath));
}
