using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// The game's own fonts. What the first one lacks comes from the next that has it; a font is read when its first character appears.
static class Fonts
{
    static readonly string[] names = ["latin", "korean", "chinese", "thai", "arabic"];
    static readonly SKFont?[] fonts = new SKFont?[names.Length];

    static Fonts() => FontFallback.CharacterMatcher = new Matcher();

    public static FontMapper Mapper { get; } = new FirstFont();

    /// Latin, Cyrillic, Greek and Japanese.
    public static SKTypeface First => Get(0).Typeface!;

    static SKFont Get(int index) =>
        fonts[index] ??= new SKFont(SKTypeface.FromFile(Resources.Locate($"fonts/{names[index]}.ttf"))
            ?? throw new FileNotFoundException($"the font \"{names[index]}\" is missing"));

    static SKTypeface? For(int character)
    {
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
        public SKTypeface? MatchCharacter(string family, int weight, int width, SKFontStyleSlant slant, string[] languages, int character) =>
            For(character);
    }
}
