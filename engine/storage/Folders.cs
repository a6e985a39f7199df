using static System.Environment;

namespace Zephra.Engine;

/// <summary>
/// The folders in which the program keeps its files, as is usual on each operating system. The variable ZEPHRA_DATA puts all of them below
/// another folder.
/// </summary>
public static class Folders
{
    const string Name = "Zephra";

    static string? chosen = GetEnvironmentVariable("ZEPHRA_DATA") is { Length: > 0 } folder ? Path.GetFullPath(folder) : null;

    /// <summary>The folder for files that must last: the player's progress, settings and credentials.</summary>
    public static string Data
    {
        get => chosen ?? Path.Combine(GetFolderPath(SpecialFolder.LocalApplicationData, SpecialFolderOption.DoNotVerify), Name);
        set => chosen = value;
    }

    /// <summary>The folder for files that can be downloaded or made again.</summary>
    public static string Cache => chosen != null || OperatingSystem.IsWindows() ? Path.Combine(Data, "cache") : Path.Combine(Caches, Name);

    /// <summary>
    /// Returns the real path of a folder, without symbolic links or a separator at the end. Different paths to the same folder give the
    /// same result.
    /// </summary>
    public static string Real(string folder)
    {
        string full = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (Path.GetDirectoryName(full) is not { } parent) return full;
        string place = Path.Combine(Real(parent), Path.GetFileName(full));
        return Directory.Exists(place) && Directory.ResolveLinkTarget(place, returnFinalTarget: true) is { } target
            ? Real(target.FullName) : place;
    }

    static string Caches
    {
        get
        {
            string home = GetFolderPath(SpecialFolder.UserProfile, SpecialFolderOption.DoNotVerify);
            if (OperatingSystem.IsMacOS()) return Path.Combine(home, "Library", "Caches");
            return GetEnvironmentVariable("XDG_CACHE_HOME") is ['/', ..] caches ? caches : Path.Combine(home, ".cache");
        }
    }
}
