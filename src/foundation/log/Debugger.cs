using System.Diagnostics;
using EngineLog = Zephra.Engine.Log;

namespace QarthPlatform.Diagnostics;

/// Decides whether lines may go to whoever listens to OnSendAllowedLog.
public interface IDebuggerInitializer
{
    bool IsDebuggerBlocked();
}

/// The game's log. Each line says which thread wrote it and, on the main thread, in which frame.
public static class Debugger
{
    const string AssertPrefix = "[ASSERT]_";

    [ThreadStatic] static bool isSending;

    static Debugger() =>
        EngineLog.Written += (level, text, error) => Send(error == null ? level : LogLevel.Assert, error == null ? text : $"{text}\n{error}");

    /// Every line of the run, those below the current level too, once a policy is set and allows it. Called on the writing thread.
    public static event Action<LogLevel, string>? OnSendAllowedLog;

    public static IDebuggerInitializer? DebuggerInitializer { get; set; }

    /// Lines below it aren't written.
    public static LogLevel CurrentLogLevel { get => EngineLog.Level; set => EngineLog.Level = value; }

    /// Whether this machine's log has every line.
    public static bool EnableLocalLog
    {
        get => CurrentLogLevel == LogLevel.Verbose;
        set => CurrentLogLevel = value ? LogLevel.Verbose : LogLevel.Info;
    }

    public static void Verbose(string message) => Log(LogLevel.Verbose, message);
    public static void Debug(string message) => Log(LogLevel.Debug, message);
    public static void Info(string message) => Log(LogLevel.Info, message);
    public static void Warning(string message) => Log(LogLevel.Warning, message);
    public static void Error(string message) => Log(LogLevel.Error, message);

    public static void Log(LogLevel level, string message) =>
        Write(level, (Loop.IsMainThread ? $"M|{Clock.Frame}|" : $"T{Environment.CurrentManagedThreadId}|") + message);

    /// A condition that doesn't hold is logged with the way that led here; the program goes on.
    public static void Assert(bool condition, string message)
    {
        if (!condition) Write(LogLevel.Assert, $"{AssertPrefix}{message.Replace(' ', '_')}\n{new StackTrace(1)}");
    }

    static void Write(LogLevel level, string text)
    {
        if (level < CurrentLogLevel) Send(level, text);
        else EngineLog.Write(level, text);
    }

    static void Send(LogLevel level, string text)
    {
        // What a listener logs itself isn't sent: it would be called again without end.
        if (isSending || OnSendAllowedLog is not { } listeners || DebuggerInitializer?.IsDebuggerBlocked() != false) return;
        isSending = true;
        try
        {
            listeners(level, text);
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
