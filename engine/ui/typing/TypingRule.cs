using System.Text;

namespace Zephra.Engine;

/// <summary>Whether a character may be typed at a place of a text.</summary>
public delegate bool TypingRule(string text, int at, Rune typed);

public static class TypingRules
{
    /// <summary>Digits, and a minus before them.</summary>
    public static readonly TypingRule Integer = static (text, at, typed) =>
        (at > 0 || !text.StartsWith('-')) && (typed.Value is >= '0' and <= '9' || typed.Value == '-' && at == 0);
}
