namespace Zephra;

/// <summary>Keeps the log from the crash reporter until the player has agreed to the terms, where that's the law.</summary>
public sealed class DebuggerInitializer : IDebuggerInitializer
{
    public bool IsDebuggerBlocked() => !Platform.IsReportAllowed;
}
