using System.Diagnostics.CodeAnalysis;

namespace Zephra;

/// <summary>The reason why a request has failed.</summary>
public enum Trouble
{
    None,

    /// <summary>The service has understood the request and refused it. The answer contains its reason.</summary>
    Refused,

    /// <summary>The service didn't answer, or not in time.</summary>
    Unreachable,

    /// <summary>The answer couldn't be read, or the service has failed.</summary>
    Damaged,

    /// <summary>The player's session has expired.</summary>
    Expired,
}

/// <summary>The answer to a request. A refusal may have a value, too.</summary>
public readonly record struct Answer<T>(T? Value, Trouble Trouble = Trouble.None, string Reason = "")
{
    [MemberNotNullWhen(true, nameof(Value))]
    public bool IsGood => Trouble == Trouble.None && Value is not null;
}
