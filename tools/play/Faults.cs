using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Keeps the first warning or error in the log, as the sign of a fault that a player would notice. Later ones may only follow from it.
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
