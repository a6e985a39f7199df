using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Collects warnings and errors in the log, as signs of faults that a player would notice. Only the first one counts: others may follow
/// from it.
/// </summary>
sealed class Faults : IDisposable
{
    public Faults() => Log.Written += Note;

    public string? First { get; private set; }

    public void Add(string fault) => First ??= fault;

    void Note(LogLevel severity, string text, Exception? error)
    {
        if (severity >= LogLevel.Warning) Add(text);
    }

    public void Dispose() => Log.Written -= Note;
}
