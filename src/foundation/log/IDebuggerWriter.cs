namespace QarthPlatform.Diagnostics;

public enum StackTraceLogType
{
    None,
    /// <summary>The stack trace without calls inside the runtime.</summary>
    ScriptOnly,
    Full,
}

/// <summary>Writes the entries of the game's log.</summary>
public interface IDebuggerWriter
{
    void Log(LogLevel level, string message, Exception? error);
    void SetStackTraceLogType(LogLevel level, StackTraceLogType type);
}
