namespace Zephra;

/// <summary>Withholds the log from the crash reporter until the player has agreed to the terms, where the law requires that.</summary>
public sealed class DebuggerInitializer : IDebuggerInitializer
{
    public bool IsDebuggerBlocked() => !Platform.IsReportAllowed;
}
