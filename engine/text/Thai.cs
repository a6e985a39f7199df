using System.Text;

namespace Zephra.Engine;

/// <summary>Finds the places where lines of Thai may be broken: Thai has no spaces between words.</summary>
static class Thai
{
    public const char Break = '\u200B';

    /// <summary>The smallest number of characters before a break, so that no single letter is left at the end of a line.</summary>
    const int MinLength = 2;

    /// <summary>
    /// Adds break marks to a text, unless it has some already. Lines may then be broken before vowels that begin a syllable, and after the
    /// sign that repeats a word. These places are never inside a syllable, though sometimes inside a word.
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
            else if (length >= MinLength && text[i] != 'ๆ' && (text[i] is >= 'เ' and <= 'ไ' || text[i - 1] == 'ๆ'))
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
