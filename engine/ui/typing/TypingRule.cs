using System.Text;

namespace Zephra.Engine;

/// <summary>Whether a character may be typed at a position of a text.</summary>
public delegate bool TypingRule(string text, int at, Rune typed);

public static class TypingRules
{
    /// <summary>Allows digits, and a minus sign at the beginning.</summary>
    public static readonly TypingRule Integer = (text, at, typed) =>
        (at > 0 || !text.StartsWith('-')) && (typed.Value is >= '0' and <= '9' || typed.Value == '-' && at == 0);
}
