/*
 * Sets short numbers from glyphs and widths that are read once from the first font. Paragraph asks
 * AreAllOf first, because Width and Set fail on other characters. It then fits the size by Width
 * and passes it to Set.
 */
using System.Buffers;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>Draws numbers digit by digit. Numbers change all the time, and don't need the full layout of other texts.</summary>
static class Figures
{
    /// <summary>
    /// A character's index here is also its index in letters and widths.
    /// </summary>
    const string Known = " +-./%:,0123456789x×";

    static readonly SearchValues<char> known = SearchValues.Create(Known);
    static readonly ushort[] letters;
    static readonly float[] widths;
    static readonly SKTextBlobBuilder builder = new();

    static Figures()
    {
        const float large = 1000;
        using var font = Fonts.Sized(Fonts.First, large);
        letters = font.GetGlyphs(Known);
        // Without hinting, widths grow with the size: 550 at size 1000 becomes 0.55, which is 11
        // at size 20.
        widths = Array.ConvertAll(font.GetGlyphWidths(letters), width => width / large);
    }

    /// <summary>
    /// The limit of 16 also bounds the stack memory that Set takes.
    /// </summary>
    public static bool AreAllOf(string text) => text.Length is > 0 and <= 16 && !text.AsSpan().ContainsAnyExcept(known);

    /// <summary>Returns the width at a font size of 1.</summary>
    public static float Width(string text)
    {
        float width = 0;
        foreach (char c in text) width += widths[Known.IndexOf(c)];
        return width;
    }

    public static SKTextBlob Set(string text, float size, float baseline)
    {
        Span<ushort> set = stackalloc ushort[text.Length];
        Span<SKPoint> places = stackalloc SKPoint[text.Length];
        float x = 0;
        for (int i = 0; i < text.Length; i++)
        {
            int letter = Known.IndexOf(text[i]);
            set[i] = letters[letter];
            places[i] = new(x, baseline);
            x += widths[letter] * size;
        }
        using var font = Fonts.Sized(Fonts.First, size);
        builder.AddPositionedRun(set, font, places);
        // Build also empties the shared builder for the next call.
        return builder.Build()!;
    }
}
