namespace Zephra.Engine;

/// <summary>All pictures of the game by their names.</summary>
public static class Sprites
{
    /// <summary>The table of sprites, which the art kit writes.</summary>
    public const string Table = "art/sprites.tsv";

    /// <summary>Other threads read it: it's exchanged and never changed.</summary>
    static Dictionary<string, Sprite> all = [];
    static readonly HashSet<string> missing = [];

    /// <summary>The names that each table has brought.</summary>
    static readonly Dictionary<string, List<string>> brought = [];

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>
    /// Pixels of one canvas unit, in quarters, so that a window that is being resized doesn't ask for new pictures at every step.
    /// </summary>
    public static float Scale => MathF.Ceiling(View.Scale * 4) / 4;

    /// <summary>
    /// For tests and pictures: whatever is drawn is complete. A window doesn't wait; there a new picture comes a frame or two later.
    /// </summary>
    public static bool Immediate { get; set; } = true;

    /// <summary>Has a set's pictures ready before they are first seen.</summary>
    public static void Prepare(string set)
    {
        foreach (var sprite in all.Values)
            if (sprite.Set == set) sprite.Prepare();
    }

    public static Sprite? Find(string name)
    {
        if (all.TryGetValue(name, out var sprite)) return sprite;
        if (missing.Add(name)) Log.Warning($"there is no sprite \"{name}\"");
        return null;
    }

    /// <summary>How often the screen has changed.</summary>
    internal static int Turns { get; private set; }

    /// <summary>The screen changes: what hasn't been seen for some screens gives its memory back.</summary>
    public static void Turn()
    {
        Turns++;
        foreach (var sprite in all.Values) sprite.LetGo();
    }

    static Sprites() => Add(Table);

    /// <summary>Makes a table's pictures known. A name that is taken keeps its picture.</summary>
    public static void Add(string table)
    {
        var more = new Dictionary<string, Sprite>(all);
        var names = brought.GetValueOrDefault(table, []);
        foreach (string[] fields in Lines(table))
            // A line of two names gives the first one the picture of the second.
            if (more.TryAdd(fields[0], fields.Length == 2 ? more[fields[1]] : new Sprite(fields))) names.Add(fields[0]);
            else Log.Error($"There are two sprites \"{fields[0]}\"");
        brought[table] = names;
        all = more;
        missing.Clear();
    }

    /// <summary>Makes the pictures unknown again that a table has brought. Drawings that show them now keep them.</summary>
    public static void Remove(string table)
    {
        if (!brought.Remove(table, out var names)) return;
        var rest = new Dictionary<string, Sprite>(all);
        foreach (string name in names) rest.Remove(name);
        all = rest;
    }

    static IEnumerable<string[]> Lines(string table) =>
        Resources.Text(table)?.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries).Skip(1)
            .Select(static line => line.Split('\t')) ?? [];
}
