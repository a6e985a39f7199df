namespace Zephra;

/// <summary>Whether something has succeeded, and if not, why.</summary>
public readonly record struct ErrorReason(bool IsOk, string Reason)
{
    public static readonly ErrorReason Ok = new(true, "");
}
