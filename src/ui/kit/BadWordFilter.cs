using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>
/// Finds words that players may not write. A word consists of digits and of Latin letters without accents. Any other character ends it:
/// "vergaß" contains the word "verga". The list therefore leaves out words that would be found in harmless ones.
/// </summary>
public static partial class BadWordFilter
{
    [GeneratedRegex("[a-zA-Z0-9]+")] private static partial Regex Runs { get; }

    static readonly HashSet<string>.AlternateLookup<ReadOnlySpan<char>> censoredWords = Read();

    public static bool IsContainBadWord(string text)
    {
        foreach (var run in Runs.EnumerateMatches(text))
            if (censoredWords.Contains(text.AsSpan(run.Index, run.Length))) return true;
        return false;
    }

    static HashSet<string>.AlternateLookup<ReadOnlySpan<char>> Read()
    {
        string[] lines = Resources.Text("profanity-blacklist.txt")?.Split('\n', StringSplitOptions.TrimEntries) ?? [];
        return lines.ToHashSet(StringComparer.OrdinalIgnoreCase).GetAlternateLookup<ReadOnlySpan<char>>();
    }
}
