namespace Zephra.Engine;

/// <summary>
/// What the game ships, by name: the path below resources/ with its extension, such as "localization/en.json". What's missing is null.
/// </summary>
public static class Resources
{
    /// <summary>Beside the program, or in the house it's being built in.</summary>
    public static string Root { get; set; } = Find();

    /// <summary>Where the build puts what it makes of other resources. What is published has everything in one place.</summary>
    public static string Made => Path.Join(Root, "../artifacts/made");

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
    /// What the browser shows, in the first of the languages that there is, or else in English. They are named as in "de".
    /// </summary>
    public static string Page(string name, params IEnumerable<string> languages) => Text(FindPage(name, languages))!;

    public static string PageAddress(string name, string language) => new Uri(Locate(FindPage(name, [language]))!).AbsoluteUri;

    static string FindPage(string name, IEnumerable<string> languages) =>
        languages.Append("en").Select(language => $"pages/{language}/{name}.html").First(Has);

    /// <summary>
    /// The names of all resources in a folder and the folders below it, always in the same order; without those that the build makes.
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

    static bool IsOutside(string name) => name.Contains("..");
}
