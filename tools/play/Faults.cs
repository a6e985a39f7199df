using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Notices what a player would complain about, from warnings of the game on. Only the first fault counts; others follow from it.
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
