using System.Text;
using HarfBuzzSharp;

namespace Zephra.Engine;

/// <summary>
/// Searches a text the way players type: upper and lower case, letters with and without accents, both kana, and full and half width are the
/// same. String comparisons can't do this here: they need the system's language data, which not every Linux has.
/// </summary>
public static class SearchText
{
    /// <summary>The full-width kana for the half-width characters from U+FF66 on, in the same order.</summary>
    const string HalfWidthKana = "ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン\u3099\u309A";

    const int FullToUsualWidth = 'A' - 'Ａ', KatakanaToHiragana = 'ぁ' - 'ァ';

    public static bool Contains(string text, string wanted) => Fold(text).Contains(Fold(wanted), StringComparison.Ordinal);

    /// <summary>Reduces a text to the letters that have to match, without accents and in one case, kana and width.</summary>
    static string Fold(string text)
    {
        var folded = new StringBuilder(text.Length);
        foreach (var letter in text.EnumerateRunes()) Fold(letter.Value, folded);
        return folded.ToString();
    }

    static void Fold(int letter, StringBuilder folded)
    {
        if (letter is >= 'ｦ' and <= 'ﾟ') letter = HalfWidthKana[letter - 'ｦ'];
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
    /// Whether a character is ignored: accents, and in Arabic the marks for short vowels, the hamza and the stroke that only widens a word.
    /// </summary>
    static bool IsLeftOut(int letter) => letter is >= 0x300 and <= 0x36F or >= 0x64B and <= 0x65F or 0x670 or 'ء' or 'ـ';
}
