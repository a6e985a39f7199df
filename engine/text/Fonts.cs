using System.Globalization;
using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>
/// The game's own fonts. What the first one lacks comes from the next that has it; a font is read when its first character appears.
/// </summary>
public static class Fonts
{
    sealed class Known(string name)
    {
        readonly Lazy<SKFont> font = new(() =>
            Resources.Locate($"fonts/{name}.ttf") is { } file && SKTypeface.FromFile(file) is { } typeface ? new(typeface)
                : throw new FileNotFoundException($"the font \"{name}\" is missing"));

        public string Name => name;
        public SKFont Font => font.Value;
        public bool IsRead => font.IsValueCreated;
    }

    static readonly Known emoji = new("emoji");

    static readonly List<Known> fonts =
        [new("latin"), new("korean"), new("chinese"), new("thai"), new("arabic"), new("devanagari"), emoji];

    static GlyphPictures? pictures;

    static Fonts() => FontFallback.CharacterMatcher = new Matcher();

    /// <summary>Makes another font known by the name of its file. It's asked for what those before it lack.</summary>
    public static void Add(string name)
    {
        var font = new Known(name);
        _ = font.Font; // a missing one is told at once
        fonts.Insert(fonts.Count - 1, font); // the last one draws boxes for what no font has
    }

    public static bool Has(string name) => fonts.Exists(font => font.Name == name);
    public static void Remove(string name) => fonts.RemoveAll(font => font.Name == name);

    /// <summary>
    /// The first text of all takes a tenth of a second; called beside the start, this takes it away from the first frame.
    /// </summary>
    public static void Prepare() => _ = new Paragraph("Ready", new());

    /// <summary>The name of the font of all texts that ask for no other.</summary>
    public static string Usual => fonts[0].Name;

    /// <summary>Latin, Cyrillic, Greek and Japanese.</summary>
    internal static SKTypeface First => fonts[0].Font.Typeface!;

    /// <summary>For the font whose glyphs are pictures.</summary>
    internal static GlyphPictures? PicturesOf(SKTypeface typeface) =>
        emoji.IsRead && typeface == emoji.Font.Typeface ? pictures ??= new(typeface) : null;

    internal static SKFont Sized(SKTypeface typeface, float size) => new(typeface, size) { Subpixel = true, Hinting = SKFontHinting.None };

    static SKTypeface? For(int character)
    {
        // Ends of lines and the like have no shape: looking for one would read all fonts.
        var kind = CharUnicodeInfo.GetUnicodeCategory(character);
        if (kind is UnicodeCategory.Control or UnicodeCategory.Format) return null;
        foreach (var known in fonts)
            if (known.Font.ContainsGlyph(character)) return known.Font.Typeface;
        // The first font leaves a gap for what it doesn't know, the last one draws a box. Marks would be boxes over other letters.
        return kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? null : fonts[^1].Font.Typeface;
    }

    /// <summary>Sets a text in the font of that name; in the first one without a name, or where there's no such font.</summary>
    internal sealed class Mapper(string? name) : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants)
        {
            if (style is TaggedStyle { IsEmoji: true }) return emoji.Font.Typeface!;
            if (name == null) return First;
            if (fonts.Find(font => font.Name == name) is { } known) return known.Font.Typeface!;
            Log.Warning($"There is no font \"{name}\"");
            return First;
        }
    }

    sealed class Matcher : ICharacterMatcher
    {
        public SKTypeface? MatchCharacter(
            string family, int weight, int width, SKFontStyleSlant slant, string[] languages, int character) => For(character);
    }
}
