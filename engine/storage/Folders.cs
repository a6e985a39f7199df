using static System.Environment;

namespace Zephra.Engine;

/// <summary>
/// Where the program keeps files on this machine, as its operating system wants it. ZEPHRA_DATA puts everything below one other folder.
/// </summary>
public static class Folders
{
    const string Name = "Zephra";

    static string? chosen = GetEnvironmentVariable("ZEPHRA_DATA") is { Length: > 0 } folder ? folder : null;

    /// <summary>What must last: the player's progress, settings and credentials.</summary>
    public static string Data
    {
        get => chosen ?? Path.Combine(GetFolderPath(SpecialFolder.LocalApplicationData, SpecialFolderOption.DoNotVerify), Name);
        set => chosen = value;
    }

    /// <summary>It's where this user's programs keep their data, and nobody has chosen another place.</summary>
    public static bool IsUsual => chosen == null;

    /// <summary>What can be fetched or made again.</summary>
    public static string Cache => chosen != null || OperatingSystem.IsWindows() ? Path.Combine(Data, "cache") : Path.Combine(Caches, Name);

    /// <summary>The one name of a folder that may have several: through links, or with a separator at its end.</summary>
    public static string Real(string folder)
    {
        string full = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (Path.GetDirectoryName(full) is not { } parent) return full;
        string place = Path.Join(Real(parent), Path.GetFileName(full));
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
