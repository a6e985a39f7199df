namespace Zephra.Engine;

/// <summary>
/// The files that the game ships, by their path below resources/, such as "localization/ui.json". For a missing file, the result is null.
/// </summary>
public static class Resources
{
    /// <summary>The resources folder: beside the program or, during development, in the source tree.</summary>
    public static string Root { get; set; } = Find();

    /// <summary>
    /// The folder for files that the build makes from other resources. In the published game, they're among all the other resources.
    /// </summary>
    public static string Made => Path.Combine(Root, "../artifacts/made");

    static string Find()
    {
        const string name = "resources";
        for (var place = new DirectoryInfo(AppContext.BaseDirectory); place != null; place = place.Parent)
            if (Directory.Exists(Path.Combine(place.FullName, name))) return Path.Combine(place.FullName, name);
        return Path.Combine(AppContext.BaseDirectory, name);
    }

    public static bool Has(string name) => Locate(name) != null;

    public static string? Text(string name) => Locate(name) is { } path ? File.ReadAllText(path) : null;
    public static byte[]? Bytes(string name) => Locate(name) is { } path ? File.ReadAllBytes(path) : null;

    public static async Task<string?> TextAsync(string name) => Locate(name) is { } path ? await File.ReadAllTextAsync(path) : null;
    public static async Task<byte[]?> BytesAsync(string name) => Locate(name) is { } path ? await File.ReadAllBytesAsync(path) : null;

    /// <summary>
    /// Returns the text of a page for the browser, in the first of the given languages in which the page exists, else in English. Languages
    /// are given as codes such as "de".
    /// </summary>
    public static string Page(string name, params IEnumerable<string> languages) => Text(FindPage(name, languages))!;

    public static string PageAddress(string name, string language) => new Uri(Locate(FindPage(name, [language]))!).AbsoluteUri;

    static string FindPage(string name, IEnumerable<string> languages) =>
        languages.Append("en").Select(language => $"pages/{language}/{name}.html").First(Has);

    /// <summary>
    /// Returns the paths of all files in a folder and its subfolders, sorted. In the source tree, files that the build makes are missing.
    /// </summary>
    public static string[] In(string folder)
    {
        string path = Path.Join(Root, folder);
        if (IsOutside(folder) || !Directory.Exists(path)) return [];
        var names = Directory.GetFiles(path, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(Root, file).Replace(Path.DirectorySeparatorChar, '/'));
        return [.. names.Order(StringComparer.Ordinal)];
    }

    internal static string? Locate(string name)
    {
        if (IsOutside(name)) return null;
        string path = Path.Join(Root, name), made = Path.Join(Made, name);
        return File.Exists(path) ? path : File.Exists(made) ? made : null;
    }

    /// <summary>Whether the name leads out of the folder. An absolute one doesn't: Path.Join puts it below the folder.</summary>
    static bool IsOutside(string name) => name.Contains("..");
}
