using System.Text;

namespace Zephra.Engine;

/// <summary>
/// Keeps the words of Japanese texts together: there are no spaces between them, so a line could end between any two letters.
/// </summary>
static class Japanese
{
    /// <summary>An invisible character beside which no line is broken.</summary>
    public const char Join = '\u2060';

    /// <summary>
    /// Words of one letter that follow another word. Any other single hiragana between two Chinese characters is in the middle of a word.
    /// </summary>
    const string Particles = "はがをにへとでものやか";

    /// <summary>Marks that can't be at the beginning of a line. A new word begins after them.</summary>
    const string Stops = "、。！？…";

    /// <summary>All marks that can't be at the beginning of a line. After a closing bracket, the word may go on.</summary>
    const string Closing = Stops + "」』）";

    /// <summary>
    /// Joins the letters of each word, even if its colour changes in between. A new word begins where the script changes: after the
    /// hiragana endings of the last one, or between Chinese characters and katakana.
    /// </summary>
    public static IEnumerable<(string Text, TaggedStyle Style)> WithJoins(IEnumerable<(string Text, TaggedStyle Style)> parts)
    {
        string before = "";
        foreach (var (text, style) in parts)
        {
            yield return (WithJoins(before + text, before.Length), style);
            before += text;
        }
    }

    static string WithJoins(string text, int from)
    {
        if (!text.AsSpan().ContainsAnyInRange('ぁ', 'ヿ')) return text[from..];
        var joined = new StringBuilder(text.Length * 2);
        for (int i = from; i < text.Length; i++)
        {
            if (i > 0 && !char.IsWhiteSpace(text[i - 1]) && (Closing.Contains(text[i]) || IsLetter(text[i]) && !Begins(text, i)))
                joined.Append(Join);
            joined.Append(text[i]);
        }
        return joined.ToString();
    }

    static bool Begins(string text, int place)
    {
        char last = text[place - 1], next = text[place];
        if (last == 'を' || Stops.Contains(last)) return true;
        if (IsHiragana(next) || char.IsAsciiDigit(last)) return false;
        if (!IsLetter(last)) return true;
        if (!IsHiragana(last)) return IsKatakana(last) != IsKatakana(next);
        bool isAlone = place < 2 || !IsHiragana(text[place - 2]);
        return Particles.Contains(last) || !isAlone && last is not ('お' or 'ご'); // お and ご are the beginning of polite words
    }

    static bool IsHiragana(char c) => c is >= 'ぁ' and <= 'ゟ';
    static bool IsKatakana(char c) => c is >= '゠' and <= 'ヿ' and not '・';
    static bool IsLetter(char c) => IsHiragana(c) || IsKatakana(c) || c is >= '一' and <= '鿿' or '々';
}
