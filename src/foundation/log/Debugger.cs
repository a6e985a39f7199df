using System.Diagnostics;
using EngineLog = Zephra.Engine.Log;

namespace QarthPlatform.Diagnostics;

/// <summary>Decides whether lines may go to the listeners of <see cref="Debugger.OnSendAllowedLog"/>.</summary>
public interface IDebuggerInitializer
{
    bool IsDebuggerBlocked();
}

/// <summary>The game's log. Each line says which thread wrote it and, on the main thread, in which frame.</summary>
public static class Debugger
{
    const string AssertPrefix = "[ASSERT]_";

    [ThreadStatic] static bool isSending;

    /// <summary>As a line of the log, a failed assertion is an error like any other: it's sent as such besides.</summary>
    static Debugger() => EngineLog.Written += static (level, text, error) =>
        Send(level == LogLevel.Assert ? LogLevel.Error : level, text, error);

    /// <summary>
    /// Every line of the run, those below the current level too, once a policy is set and allows it. Called on the writing thread.
    /// </summary>
    public static event Action<LogLevel, string>? OnSendAllowedLog;

    public static IDebuggerInitializer? DebuggerInitializer { get; set; }

    /// <summary>Where the lines go.</summary>
    public static IDebuggerWriter DebuggerWriter { private get; set; } = new EngineDebuggerWriter();

    /// <summary>How much of the way to a line of this level is written with it.</summary>
    public static void SetStackTraceLogType(LogLevel level, StackTraceLogType type) => DebuggerWriter.SetStackTraceLogType(level, type);

    /// <summary>Lines below it aren't written.</summary>
    public static LogLevel CurrentLogLevel { get => EngineLog.Level; set => EngineLog.Level = value; }

    /// <summary>Whether this machine's log has every line.</summary>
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

    /// <summary>The categories whose lines are written; none at first.</summary>
    public static HashSet<string> allowedCategories { get; } = [];

    public static void LogWithCategory(string category, LogLevel level, string message)
    {
        if (level >= CurrentLogLevel && allowedCategories.Contains(category)) Log(level, message);
    }

    /// <summary>
    /// A condition that doesn't hold is logged with the way that led here; the program goes on. It's sent whoever writes the log.
    /// </summary>
    public static void Assert(bool condition, string message)
    {
        if (condition) return;
        string text = $"{AssertPrefix}{message.Replace(' ', '_')}\n{new StackTrace(1)}";
        if (CurrentLogLevel <= LogLevel.Assert) DebuggerWriter.Log(LogLevel.Assert, text, null);
        Send(LogLevel.Assert, text, null);
    }

    /// <summary>An exception counts as a failed assertion.</summary>
    static void Send(LogLevel level, string text, Exception? error)
    {
        // What a listener logs itself isn't sent: it would be called again without end.
        if (isSending || OnSendAllowedLog is not { } listeners || DebuggerInitializer?.IsDebuggerBlocked() != false) return;
        isSending = true;
        try
        {
            if (error == null) listeners(level, text);
            else listeners(LogLevel.Assert, $"{text}\n{error}");
        }
        catch (Exception e)
        {
            EngineLog.Error("A listener of the log failed", e);
        }
        finally
        {
            isSending = false;
        }
    }
}
