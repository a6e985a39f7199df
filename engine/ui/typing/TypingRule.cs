using System.Text;

namespace Zephra.Engine;

/// <summary>Whether a character may be typed at a place of a text.</summary>
public delegate bool TypingRule(string text, int at, Rune typed);

public static class TypingRules
{
    public static readonly TypingRule
        LettersAndDigits = static (_, _, typed) => Rune.IsLetterOrDigit(typed),
        Integer = static (text, at, typed) => IsPartOfNumber(text, at, typed, false),
        Decimal = static (text, at, typed) => IsPartOfNumber(text, at, typed, !text.Contains('.'));

    static bool IsPartOfNumber(string text, int at, Rune typed, bool mayBePoint)
    {
        if (at == 0 && text.StartsWith('-')) return false;
        return typed.Value is >= '0' and <= '9' || typed.Value == '-' && at == 0 || typed.Value == '.' && mayBePoint;
    }
}
