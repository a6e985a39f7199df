using System.Globalization;
using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>
/// The game's own fonts. A character that the first font lacks comes from the next one that has it. The built-in fonts are loaded when
/// they're first needed.
/// </summary>
public static class Fonts
{
    sealed class FontFile(string name)
    {
        readonly Lazy<SKFont> font = new(() =>
            Resources.Locate($"fonts/{name}.ttf") is { } file && SKTypeface.FromFile(file) is { } typeface ? new(typeface)
                : throw new FileNotFoundException($"The font \"{name}\" is missing"));

        public string Name => name;
        public SKFont Font => font.Value;
        public bool IsLoaded => font.IsValueCreated;
    }

    static readonly FontFile emoji = new("emoji");

    static readonly List<FontFile> fonts =
        [new("latin"), new("korean"), new("chinese"), new("thai"), new("arabic"), new("devanagari"), emoji];

    static GlyphPictures? pictures;

    static Fonts()
    {
        FontFallback.CharacterMatcher = new Matcher();
        World.WasReset += () => Usual = fonts[0].Name;
    }

    /// <summary>Adds a font by the name of its file. It's used for characters that the fonts before it lack.</summary>
    public static void Add(string name)
    {
        var font = new FontFile(name);
        _ = font.Font; // throws now if the file is missing
        fonts.Insert(fonts.Count - 1, font); // the last font draws boxes for characters that no font has
    }

    public static bool Has(string name) => fonts.Exists(font => font.Name == name);
    public static void Remove(string name) => fonts.RemoveAll(font => font.Name == name);

    /// <summary>
    /// Lays out a text while the program starts. The first layout takes a tenth of a second, which would delay the first frame.
    /// </summary>
    public static void Prepare() => _ = new Paragraph("Ready", new());

    /// <summary>The name of the font for texts whose style has none.</summary>
    public static string Usual { get; set; } = fonts[0].Name;

    /// <summary>The font for numbers. It has Latin, Cyrillic, Greek and Japanese.</summary>
    internal static SKTypeface First => fonts[0].Font.Typeface!;

    /// <summary>Returns the glyphs of the emoji font, which are pictures, or null for other fonts.</summary>
    internal static GlyphPictures? PicturesOf(SKTypeface typeface) =>
        emoji.IsLoaded && typeface == emoji.Font.Typeface ? pictures ??= new(typeface) : null;

    internal static SKFont Sized(SKTypeface typeface, float size) => new(typeface, size) { Subpixel = true, Hinting = SKFontHinting.None };

    static SKTypeface? For(int character)
    {
        // Control characters have no glyph: looking for one would load all fonts.
        var kind = CharUnicodeInfo.GetUnicodeCategory(character);
        if (kind is UnicodeCategory.Control or UnicodeCategory.Format) return null;
        foreach (var font in fonts)
            if (font.Font.ContainsGlyph(character)) return font.Font.Typeface;
        // If no font has an accent or another mark, the first font leaves it out. The last font would draw a box over the letter.
        return kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? null : fonts[^1].Font.Typeface;
    }

    /// <summary>Chooses the font with this name. Without a name, or if there's no such font, chooses the first font.</summary>
    internal sealed class Mapper(string? name) : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants)
        {
            if (style is TaggedStyle { IsEmoji: true }) return emoji.Font.Typeface!;
            if (name == null) return First;
            if (fonts.Find(font => font.Name == name) is { } found) return found.Font.Typeface!;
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
