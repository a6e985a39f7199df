namespace Zephra.Engine;

/// <summary>Functions that build objects, by name. Upper and lower case make no difference.</summary>
public static class Templates
{
    static readonly Dictionary<string, Func<SceneObject>> builders = new(StringComparer.OrdinalIgnoreCase);

    public static void Add(string name, Func<SceneObject> build) => builders[name] = build;

    public static bool Has(string name) => builders.ContainsKey(name);

    /// <summary>Builds a new object, which isn't in the world yet. Returns null if there's no template with this name.</summary>
    public static SceneObject? Build(string name)
    {
        if (!builders.TryGetValue(name, out var build)) return null;
        var made = build();
        made.Name = name;
        return made;
    }
}
