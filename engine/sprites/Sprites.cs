namespace Zephra.Engine;

/// <summary>All sprites by name.</summary>
public static class Sprites
{
    /// <summary>The table of the game's own sprites, written by the scripts in resources/art/kit.</summary>
    public const string Table = "art/sprites.tsv";

    /// <summary>The dictionary is never changed, but replaced as a whole, since other threads read it.</summary>
    static Dictionary<string, Sprite> all = [];
    static readonly HashSet<string> missing = [];

    /// <summary>The names of the sprites that each table has added.</summary>
    static readonly Dictionary<string, List<string>> brought = [];

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>
    /// The number of pixels per canvas unit, in steps of a quarter: otherwise resizing the window would render all sprites again and again.
    /// </summary>
    public static float Scale => MathF.Ceiling(View.Scale * 4) / 4;

    /// <summary>
    /// Whether drawing waits until a sprite is rendered, as tests and screenshots need it. In a window, a new sprite appears a frame or two
    /// later.
    /// </summary>
    public static bool Immediate { get; set; } = true;

    /// <summary>Renders all sprites of a set in the background before they're needed.</summary>
    public static void Prepare(string set)
    {
        foreach (var sprite in all.Values)
            if (sprite.Set == set) sprite.Prepare();
    }

    public static Sprite? Find(string name)
    {
        if (all.TryGetValue(name, out var sprite)) return sprite;
        if (missing.Add(name)) Log.Warning($"There is no sprite \"{name}\"");
        return null;
    }

    /// <summary>The number of screen changes so far.</summary>
    internal static int ScreenChanges { get; private set; }

    /// <summary>Called when the screen changes. Frees sprites that haven't been drawn for some screens.</summary>
    public static void ChangeScreen()
    {
        ScreenChanges++;
        foreach (var sprite in all.Values) sprite.LetGo();
    }

    static Sprites() => Add(Table);

    /// <summary>Adds the sprites of a table. If a name exists already, its sprite stays.</summary>
    public static void Add(string table)
    {
        var more = new Dictionary<string, Sprite>(all);
        var names = brought.GetValueOrDefault(table, []);
        foreach (string[] fields in Lines(table))
            // A line with only two columns adds an alias: the first name stands for the sprite with the second name.
            if (more.TryAdd(fields[0], fields.Length == 2 ? more[fields[1]] : new Sprite(fields))) names.Add(fields[0]);
            else Log.Error($"There are two sprites \"{fields[0]}\"");
        brought[table] = names;
        all = more;
        missing.Clear();
    }

    /// <summary>Removes the sprites that a table has added. Objects that show them now keep them.</summary>
    public static void Remove(string table)
    {
        if (!brought.Remove(table, out var names)) return;
        var rest = new Dictionary<string, Sprite>(all);
        foreach (string name in names) rest.Remove(name);
        all = rest;
    }

    static IEnumerable<string[]> Lines(string table) =>
        Resources.Text(table)?.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries).Skip(1)
            .Select(line => line.Split('\t')) ?? [];
}
