using System.Text;
using HarfBuzzSharp;

namespace Zephra.Engine;

/// <summary>
/// Finds a text as players type it: in upper or lower case, without accents, in hiragana or katakana, in full or half width. Plain string
/// comparisons would treat all these as different: the program runs without the system's language data, which some Linux systems lack.
/// </summary>
public static class SearchText
{
    /// <summary>The full-width characters for the half-width ones from U+FF66 on.</summary>
    const string FullWidthKana = "ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン\u3099\u309A";

    const int FullToUsualWidth = 'A' - 'Ａ', KatakanaToHiragana = 'ぁ' - 'ァ';

    public static bool Contains(string text, string wanted) => Fold(text).Contains(Fold(wanted));

    /// <summary>Removes what players may leave out, and replaces all variants of a letter by one of them.</summary>
    static string Fold(string text)
    {
        var folded = new StringBuilder(text.Length);
        foreach (var letter in text.EnumerateRunes()) Fold(letter.Value, folded);
        return folded.ToString();
    }

    static void Fold(int letter, StringBuilder folded)
    {
        if (letter is >= 'ｦ' and <= 'ﾟ') letter = FullWidthKana[letter - 'ｦ'];
        if (letter is >= '！' and <= '～') letter += FullToUsualWidth;
        if (letter is >= 'ァ' and <= 'ヶ') letter += KatakanaToHiragana;
        if (letter > 127 && UnicodeFunctions.Default.TryDecompose(letter, out int bare, out int mark))
        {
            Fold(bare, folded);
            if (mark != 0) Fold(mark, folded);
            return;
        }
        if (IsLeftOut(letter)) return;
        folded.Append(Rune.ToLowerInvariant(new(letter)).Value switch
        {
            'ß' => "ss",
            'æ' => "ae",
            'œ' => "oe",
            'ø' => "o",
            'ł' => "l",
            'ı' => "i",
            'ة' => "ه",
            'ى' => "ي",
            'ٱ' => "ا",
            '\u3000' => " ",
            var other => new Rune(other).ToString(),
        });
    }

    /// <summary>
    /// Whether players may leave out this character: accents and, in Arabic, the marks for short vowels, the hamza and the stroke that
    /// widens a word.
    /// </summary>
    static bool IsLeftOut(int letter) => letter is >= 0x300 and <= 0x36F or >= 0x64B and <= 0x65F or 0x670 or 'ء' or 'ـ';
}
