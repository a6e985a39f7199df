namespace Zephra.Engine;

/// <summary>
/// Registers colours and outlines of texts by name. A language can replace a name by another one, so that its texts look different.
/// </summary>
public static class TextStyles
{
    static readonly Dictionary<string, TextStyle> all = [];

    public static void Add(string name, TextStyle style) => all.Add(name, style);
    public static void Remove(string name) => all.Remove(name);
    public static TextStyle? Find(string name) => all.GetValueOrDefault(name);

    /// <summary>Returns the name of a style's colours and outline, or null if they have none.</summary>
    public static string? NameOf(TextStyle style) => all.FirstOrDefault(known => style.In(known.Value) == style).Key;
}
