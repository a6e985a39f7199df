using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>
/// The words that players may not write. A word is only found as a whole: between characters other than Latin letters and digits. A letter
/// with an accent ends a word, too, so the list leaves out words that would be found in a harmless one, such as "verga" in "vergaß".
/// </summary>
public static partial class BadWordFilter
{
    static readonly HashSet<string>.AlternateLookup<ReadOnlySpan<char>> censoredWords = Read();

    public static bool IsContainBadWord(string text)
    {
        foreach (var run in Runs().EnumerateMatches(text))
            if (censoredWords.Contains(text.AsSpan(run.Index, run.Length))) return true;
        return false;
    }

    static HashSet<string>.AlternateLookup<ReadOnlySpan<char>> Read()
    {
        string[] lines = Resources.Text("profanity-blacklist.txt")?.Split('\n', StringSplitOptions.TrimEntries) ?? [];
        return lines.ToHashSet(StringComparer.OrdinalIgnoreCase).GetAlternateLookup<ReadOnlySpan<char>>();
    }

    [GeneratedRegex("[a-zA-Z0-9]+")]
    private static partial Regex Runs();
}
