using System.Text.RegularExpressions;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>Parses the tags in a text. Anything else in angle brackets is text. Closing tags without an opening one are dropped.</summary>
public static partial class Tags
{
    /// <summary>The placeholder for a picture: a character that is as wide as it's high.</summary>
    const string Square = "口";

    [GeneratedRegex("""<(?:(color|size|line-height|sprite|link)=\s*"?([^<>"]*)"?|(b|u)|/(color|size|line-height|link|b|u))\s*>""")]
    private static partial Regex Tag { get; }

    /// <summary>
    /// Escapes a text by a player before it's put into a text with tags, so that it's shown exactly as written. Invisible marks around it
    /// keep its reading direction apart from that of the text around it.
    /// </summary>
    public static string Escape(string text)
    {
        char mark = Typeset.BeginsAtRight(Array.ConvertAll(text.ToCharArray(), c => (int)c)) ? '\u200F' : '\u200E';
        return $"{mark}{text.Replace("<", $"<{mark}")}{mark}";
    }

    public static string Remove(string text) => Tag.Replace(text, "");

    internal static IEnumerable<(string Text, TaggedStyle Style)> Read(string text, float size)
    {
        List<(string Name, string Value)> open = [];
        var look = new TaggedStyle { FontSize = size };
        int from = 0;
        for (var tag = Tag.Match(text); tag.Success; tag = tag.NextMatch())
        {
            if (tag.Index > from) yield return (text[from..tag.Index], look);
            from = tag.Index + tag.Length;
            string name = tag.Groups[1].Value + tag.Groups[3].Value, value = tag.Groups[2].Value;
            if (name == "sprite")
            {
                yield return (Square, With([.. open, (name, value)], size));
                continue;
            }
            if (name != "") open.Add((name, value));
            else if (open.FindLastIndex(o => o.Name == tag.Groups[4].Value) is >= 0 and var last) open.RemoveAt(last);
            look = With(open, size);
        }
        if (from < text.Length) yield return (text[from..], look);
    }

    static TaggedStyle With(List<(string Name, string Value)> open, float size)
    {
        var look = new TaggedStyle { FontSize = size };
        foreach (var (name, value) in open)
            switch (name)
            {
                case "color": look.Color = Color(value) ?? look.Color; break;
                case "size": look.FontSize = Number(value) ?? look.FontSize; break;
                case "line-height": look.Pitch = Number(value) ?? look.Pitch; break;
                case "link": look.Link = value; break;
                case "sprite": look.Picture = (int)(Number(value) ?? 0); break;
                case "u": look.IsUnderlined = true; break;
            }
        return look;
    }

    static float? Number(string value) => float.TryParse(value, out float number) && number is >= 0 and < 1000 ? number : null;

    static SKColor? Color(string value) => value.ToLowerInvariant() switch
    {
        "black" => SKColors.Black,
        "white" => SKColors.White,
        "red" => SKColors.Red,
        "orange" => SKColors.Orange,
        "yellow" => SKColors.Yellow,
        "lime" => SKColors.Lime,
        "green" => SKColors.Green,
        "cyan" => SKColors.Cyan,
        "blue" => SKColors.Blue,
        "purple" => SKColors.Purple,
        "magenta" => SKColors.Magenta,
        "grey" or "gray" => SKColors.Gray,
        ['#', .. { Length: 6 } rgb] when SKColor.TryParse(rgb, out var color) => color,
        // Colours in tags end with the opacity, but Skia's begin with it.
        ['#', .. { Length: 8 } rgba] when SKColor.TryParse(rgba[6..] + rgba[..6], out var color) => color,
        _ => null,
    };
}
