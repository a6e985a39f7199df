using System.Globalization;
using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// The game's own fonts. What the first one lacks comes from the next that has it; a font is read when its first character appears.
public static class Fonts
{
    static readonly string[] names = ["latin", "korean", "chinese", "thai", "arabic"];
    static readonly SKFont?[] fonts = new SKFont?[names.Length];

    static Fonts() => FontFallback.CharacterMatcher = new Matcher();

    /// The first text of all takes a tenth of a second; called beside the start, this takes it away from the first frame.
    public static void Prepare() => _ = new Paragraph("Ready", new());

    internal static FontMapper Mapper { get; } = new FirstFont();

    /// Latin, Cyrillic, Greek and Japanese.
    internal static SKTypeface First => Get(0).Typeface!;

    internal static SKFont Sized(SKTypeface typeface, float size) => new(typeface, size) { Subpixel = true, Hinting = SKFontHinting.None };

    static SKFont Get(int index) =>
        fonts[index] ??= new SKFont(SKTypeface.FromFile(Resources.Locate($"fonts/{names[index]}.ttf"))
            ?? throw new FileNotFoundException($"the font \"{names[index]}\" is missing"));

    static SKTypeface? For(int character)
    {
        // Ends of lines and the like have no shape: looking for one would read all fonts.
        if (CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.Control or UnicodeCategory.Format) return null;
        for (int i = 0; i < names.Length; i++)
            if (Get(i).ContainsGlyph(character)) return fonts[i]!.Typeface;
        return null;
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
