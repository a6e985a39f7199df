using System.Diagnostics;
using EngineLog = Zephra.Engine.Log;

namespace QarthPlatform.Diagnostics;

/// <summary>Decides whether log entries may go to the listeners of <see cref="Debugger.OnSendAllowedLog"/>.</summary>
public interface IDebuggerInitializer
{
    bool IsDebuggerBlocked();
}

/// <summary>The game's log. Entries begin with the thread that wrote them or, on the main thread, with the number of the frame.</summary>
public static class Debugger
{
    const string AssertPrefix = "[ASSERT]_";

    [ThreadStatic] static bool isSending;

    /// <summary>
    /// Passes the entries of the engine's log on to the listeners. A failed assertion is passed on as an error here, because
    /// <see cref="Assert"/> itself sends the assertion to the listeners.
    /// </summary>
    static Debugger() => EngineLog.Written += (level, text, error) => Send(level == LogLevel.Assert ? LogLevel.Error : level, text, error);

    /// <summary>
    /// Raised for each log entry while <see cref="DebuggerInitializer"/> allows it, even for entries below the current level. Raised on the
    /// thread that writes the entry.
    /// </summary>
    public static event Action<LogLevel, string>? OnSendAllowedLog;

    public static IDebuggerInitializer? DebuggerInitializer { get; set; }

    /// <summary>Writes the log entries.</summary>
    public static IDebuggerWriter DebuggerWriter { private get; set; } = new EngineDebuggerWriter();

    /// <summary>Sets how much of the stack trace is logged with entries of a level.</summary>
    public static void SetStackTraceLogType(LogLevel level, StackTraceLogType type) => DebuggerWriter.SetStackTraceLogType(level, type);

    /// <summary>The lowest level of entries that are written.</summary>
    public static LogLevel CurrentLogLevel { get => EngineLog.Level; set => EngineLog.Level = value; }

    /// <summary>Whether entries of all levels are written to the log on this computer.</summary>
    public static bool EnableLocalLog
    {
        get => CurrentLogLevel == LogLevel.Verbose;
        set => CurrentLogLevel = value ? LogLevel.Verbose : LogLevel.Info;
    }

    public static void Verbose(string message) => Log(LogLevel.Verbose, message);
    public static void Debug(string message) => Log(LogLevel.Debug, message);
    public static void Info(string message) => Log(LogLevel.Info, message);
    public static void Warning(string message) => Log(LogLevel.Warning, message);
    public static void Error(string message, Exception? error = null) => Log(LogLevel.Error, message, error);

    public static void Log(LogLevel level, string message, Exception? error = null)
    {
        string text = (Loop.IsMainThread ? $"M|{Clock.Frame}|" : $"T{Environment.CurrentManagedThreadId}|") + message;
        if (level < CurrentLogLevel) Send(level, text, error);
        else DebuggerWriter.Log(level, text, error);
    }

    /// <summary>The categories whose entries are written. Empty at first.</summary>
    public static HashSet<string> allowedCategories { get; } = [];

    public static void LogWithCategory(string category, LogLevel level, string message)
    {
        if (level >= CurrentLogLevel && allowedCategories.Contains(category)) Log(level, message);
    }

    /// <summary>
    /// Logs a failed condition with the stack trace, and lets the program go on. The listeners get the entry even if
    /// <see cref="DebuggerWriter"/> doesn't write it.
    /// </summary>
    public static void Assert(bool condition, string message)
    {
        if (condition) return;
        string text = $"{AssertPrefix}{message.Replace(' ', '_')}\n{new StackTrace(1)}";
        if (CurrentLogLevel <= LogLevel.Assert) DebuggerWriter.Log(LogLevel.Assert, text, null);
        Send(LogLevel.Assert, text, null);
    }

    /// <summary>Sends an entry to the listeners. An entry with an exception counts as a failed assertion.</summary>
    static void Send(LogLevel level, string text, Exception? error)
    {
        // Entries that a listener writes aren't sent: the listener would be called again without end.
        if (isSending || OnSendAllowedLog is not { } listeners || DebuggerInitializer?.IsDebuggerBlocked() != false) return;
        isSending = true;
        try
        {
            if (error == null) listeners.Call(level, text);
            else listeners.Call(LogLevel.Assert, $"{text}\n{error}");
        }
        finally
        {
            isSending = false;
        }
    }
}
