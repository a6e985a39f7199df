using System.Diagnostics.CodeAnalysis;

namespace Zephra;

/// Why there's no good answer.
public enum Trouble
{
    None,

    /// The service understood and said no; the reason is in its own words.
    Refused,

    /// Nobody answered, or not in time.
    Unreachable,

    /// The answer made no sense, or the service failed.
    Damaged,

    /// The player's session isn't known any more.
    Expired,
}

/// What came back. A refusal may bring a value, too.
public readonly record struct Answer<T>(T? Value, Trouble Trouble = Trouble.None, string Reason = "")
{
    [MemberNotNullWhen(true, nameof(Value))]
    public bool IsGood => Trouble == Trouble.None && Value is not null;
}
