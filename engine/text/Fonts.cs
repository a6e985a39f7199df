using System.Globalization;
using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>
/// The game's own fonts. What the first one lacks comes from the next that has it; a font is read when its first character appears.
/// </summary>
public static class Fonts
{
    static readonly string[] names = ["latin", "korean", "chinese", "thai", "arabic", "devanagari", "emoji"];
    static readonly SKFont?[] fonts = new SKFont?[names.Length];

    static Fonts() => FontFallback.CharacterMatcher = new Matcher();

    /// <summary>
    /// The first text of all takes a tenth of a second; called beside the start, this takes it away from the first frame.
    /// </summary>
    public static void Prepare() => _ = new Paragraph("Ready", new());

    internal static FontMapper Mapper { get; } = new FirstFont();

    /// <summary>Latin, Cyrillic, Greek and Japanese.</summary>
    internal static SKTypeface First => Get(0).Typeface!;

    internal static SKFont Sized(SKTypeface typeface, float size) => new(typeface, size) { Subpixel = true, Hinting = SKFontHinting.None };

    static SKFont Get(int index) =>
        fonts[index] ??= new SKFont(SKTypeface.FromFile(Resources.Locate($"fonts/{names[index]}.ttf"))
            ?? throw new FileNotFoundException($"the font \"{names[index]}\" is missing"));

    static SKTypeface? For(int character)
    {
        // Ends of lines and the like have no shape: looking for one would read all fonts.
        var kind = CharUnicodeInfo.GetUnicodeCategory(character);
        if (kind is UnicodeCategory.Control or UnicodeCategory.Format) return null;
        for (int i = 0; i < names.Length; i++)
            if (Get(i).ContainsGlyph(character)) return fonts[i]!.Typeface;
        // The first font leaves a gap for what it doesn't know, the last one draws a box. Marks would be boxes over other letters.
        return kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? null : fonts[^1]!.Typeface;
    }

    sealed class FirstFont : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => First;
    }

    sealed class Matcher : ICharacterMatcher
    {
        public SKTypeface? MatchCharacter(
            string family, int weight, int width, SKFontStyleSlant slant, string[] languages, int character) => For(character);
    }
}
