namespace QarthPlatform.Diagnostics;

public enum StackTraceLogType
{
    None,
    /// Without the runtime's own calls.
    ScriptOnly,
    Full,
}

/// Writes the lines of the game's log.
public interface IDebuggerWriter
{
    void Log(LogLevel level, string message, Exception? error);
    void SetStackTraceLogType(LogLevel level, StackTraceLogType type);
}
