namespace Zephra;

/// <summary>Does one thing where a using begins, and another where it ends.</summary>
public sealed class DisposeGuard : IDisposable
{
    readonly Action? end;

    public DisposeGuard(Action? start, Action? end)
    {
        this.end = end;
        start?.Invoke();
    }

    public void Dispose() => end?.Invoke();
}
