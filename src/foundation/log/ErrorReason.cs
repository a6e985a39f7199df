namespace Zephra;

/// <summary>How something ended, and why where it failed.</summary>
public readonly record struct ErrorReason(bool IsOk, string Reason)
{
    public static readonly ErrorReason Ok = new(true, "");
}
