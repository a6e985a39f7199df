using System.Diagnostics.CodeAnalysis;

namespace Zephra;

/// <summary>Why there's no good answer.</summary>
public enum Trouble
{
    None,

    /// <summary>The service understood and said no; the reason is in its own words.</summary>
    Refused,

    /// <summary>Nobody answered, or not in time.</summary>
    Unreachable,

    /// <summary>The answer made no sense, or the service failed.</summary>
    Damaged,

    /// <summary>The player's session isn't known any more.</summary>
    Expired,
}

/// <summary>What came back. A refusal may bring a value, too.</summary>
public readonly record struct Answer<T>(T? Value, Trouble Trouble = Trouble.None, string Reason = "")
{
    [MemberNotNullWhen(true, nameof(Value))]
    public bool IsGood => Trouble == Trouble.None && Value is not null;
}
