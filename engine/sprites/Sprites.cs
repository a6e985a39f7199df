namespace Zephra.Engine;

/// All pictures of the game by their names.
public static class Sprites
{
    static readonly Dictionary<string, Sprite> all = Read();
    static readonly HashSet<string> missing = [];

    public static IEnumerable<string> Names => all.Keys;

    /// Pixels of one canvas unit, in quarters, so that a window that is being resized doesn't ask for new pictures at every step.
    public static float Scale => MathF.Ceiling(View.Scale * 4) / 4;

    /// For tests and pictures: whatever is drawn is complete. A window doesn't wait; there a new picture comes a frame or two later.
    public static bool Immediate { get; set; } = true;

    /// Has a set's pictures ready before they are first seen.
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

    /// How often the screen has changed.
    internal static int Turns { get; private set; }

    /// The screen changes: what hasn't been seen for some screens gives its memory back.
    public static void Turn()
    {
        Turns++;
        foreach (var sprite in all.Values) sprite.LetGo();
    }

    static Dictionary<string, Sprite> Read()
    {
        var all = new Dictionary<string, Sprite>();
        var lines = Resources.Text("art/sprites.tsv")?.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        foreach (string line in lines?.Skip(1) ?? [])
        {
            var fields = line.Split('\t');
            // A line of two names gives the first one the picture of the second.
            all[fields[0]] = fields.Length == 2 ? all[fields[1]] : new Sprite(fields);
        }
        return all;
    }
}
