using System.Text.RegularExpressions;

namespace Zephra.Engine;

/// <summary>
/// Finds the emoji in a text, so that the emoji font is used for them. Other fonts have some of them, too, but without colours, and can't
/// combine several into one.
/// </summary>
static partial class Emoji
{
    /// <summary>The characters below U+10000 that are always coloured.</summary>
    const string Coloured = @"[\u231A\u231B\u23E9-\u23EC\u23F0\u23F3\u25FD\u25FE\u2614\u2615\u2648-\u2653\u267F\u2693\u26A1\u26AA"
        + @"\u26AB\u26BD\u26BE\u26C4\u26C5\u26CE\u26D4\u26EA\u26F2\u26F3\u26F5\u26FA\u26FD\u2705\u270A\u270B\u2728\u274C\u274E"
        + @"\u2753-\u2755\u2757\u2795-\u2797\u27B0\u27BF\u2B1B\u2B1C\u2B50\u2B55]";

    /// <summary>
    /// The pattern of a single emoji. The character U+FE0F turns the character before it into an emoji, and U+200D joins emoji.
    /// </summary>
    const string One = @"(?:[\uD83C-\uD83E][\uDC00-\uDFFF]|" + Coloured + @"|\S(?=\uFE0F))\uFE0F?\u20E3?(?:\uDB40[\uDC20-\uDC7F])*";

    [GeneratedRegex("(?:" + One + @"(?:\u200D[\u2600-\u27BF]?\uFE0F?)?)+")] private static partial Regex Row { get; }

    /// <summary>Splits a text into parts that are emoji and parts that aren't.</summary>
    public static IEnumerable<(string Text, TaggedStyle Style)> Read(string text, TaggedStyle style)
    {
        int end = 0;
        for (var row = Row.Match(text); row.Success; row = row.NextMatch())
        {
            if (row.Index > end) yield return (text[end..row.Index], style);
            yield return (row.Value, style.AsEmoji());
            end = row.Index + row.Length;
        }
        if (end < text.Length) yield return (text[end..], style);
    }
}
