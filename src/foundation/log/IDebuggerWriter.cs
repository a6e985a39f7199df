namespace QarthPlatform.Diagnostics;

public enum StackTraceLogType
{
    None,
    /// <summary>Without the runtime's own calls.</summary>
    ScriptOnly,
    Full,
}

/// <summary>Writes the lines of the game's log.</summary>
public interface IDebuggerWriter
{
    void Log(LogLevel level, string message, Exception? error);
    void SetStackTraceLogType(LogLevel level, StackTraceLogType type);
}
