/*
 * Subscribes to the static Log.Written on construction; without Dispose the event would keep the
 * recorder alive and filling.
 */
namespace Zephra.Engine.Tests;

/// <summary>Records all log entries until it's disposed.</summary>
sealed class LogRecorder : IDisposable
{
    public readonly List<(LogLevel Level, string Text)> Entries = [];

    public LogRecorder() => Log.Written += Note;
    public void Dispose() => Log.Written -= Note;

    void Note(LogLevel level, string text, Exception? error) => Entries.Add((level, text));
}
