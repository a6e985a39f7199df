/*
 * Passes entries on to the engine's log, with a stack trace appended if one is set for the entry's
 * level. Until a level is set, it has None.
 */
using System.Diagnostics;
using EngineLog = Zephra.Engine.Log;

namespace QarthPlatform.Diagnostics;

/// <summary>Writes entries to the engine's log.</summary>
public sealed class EngineDebuggerWriter : IDebuggerWriter
{
    readonly StackTraceLogType[] stackTraces = new StackTraceLogType[(int)LogLevel.Silent + 1];

    public void SetStackTraceLogType(LogLevel level, StackTraceLogType type) => stackTraces[(int)level] = type;

    public void Log(LogLevel level, string message, Exception? error) =>
        EngineLog.Write(level, message + CallsText(stackTraces[(int)level]), error);

    static string CallsText(StackTraceLogType type)
    {
        if (type == StackTraceLogType.None) return "";
        // Skips the innermost calls up to the first one outside this namespace, Debugger's
        // included, so the trace begins at the code that logged.
        var calls = new StackTrace().GetFrames().SkipWhile(call => HomeOf(call) == typeof(EngineDebuggerWriter).Namespace);
        if (type == StackTraceLogType.ScriptOnly) calls = calls.Where(call => !HomeOf(call).StartsWith("System"));
        return $"\n{new StackTrace(calls)}";
    }

    static string HomeOf(StackFrame call) => call.GetMethod()?.DeclaringType?.Namespace ?? "";
}
