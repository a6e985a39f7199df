namespace Zephra.Engine;

public enum LogLevel { Verbose, Debug, Info, Warning, Error, Assert, Silent }

/// <summary>
/// The engine's log, which writes to the console. To send entries elsewhere, listen to Written: it's raised on the thread that writes the
/// entry.
/// </summary>
public static class Log
{
    /// <summary>Entries below this level are dropped.</summary>
    public static LogLevel Level { get; set; } = LogLevel.Info;

    public static event Action<LogLevel, string, Exception?>? Written;

    public static void Debug(string text) => Write(LogLevel.Debug, text);
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text, Exception? error = null) => Write(LogLevel.Error, text, error);

    public static void Write(LogLevel level, string text, Exception? error = null)
    {
        if (level < Level) return;
        Console.Error.WriteLine(error == null ? $"{level}: {text}" : $"{level}: {text}: {error}");
        Written?.Invoke(level, text, error);
    }
}
