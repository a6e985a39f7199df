using System.Text;

namespace Zephra.Engine;

/// <summary>Thai puts no spaces between words, so a line needs to be told where it may end.</summary>
static class Thai
{
    public const char Break = '\u200B';

    /// <summary>The shortest piece that may stand alone.</summary>
    const int Shortest = 2;

    /// <summary>
    /// Texts that tell it themselves stay as they are. In others a line may end before the vowels that begin a syllable and after the mark
    /// that repeats a word: never inside a syllable, though sometimes inside a word.
    /// </summary>
    public static string WithBreaks(string text)
    {
        if (!text.AsSpan().ContainsAnyInRange('เ', 'ๆ') || text.Contains(Break)) return text;
        var broken = new StringBuilder(text.Length + 8);
        int length = 0;
        for (int i = 0; i < text.Length; i++)
        {
            bool goesOn = i > 0 && IsThai(text[i]) && IsThai(text[i - 1]);
            if (!goesOn) length = 0;
            else if (length >= Shortest && text[i] != 'ๆ' && (text[i] is >= 'เ' and <= 'ไ' || text[i - 1] == 'ๆ'))
            {
                broken.Append(Break);
                length = 0;
            }
            broken.Append(text[i]);
            length++;
        }
        return broken.ToString();
    }

    static bool IsThai(char c) => c is >= 'ก' and <= '๎';
}
