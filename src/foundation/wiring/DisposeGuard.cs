namespace Zephra;

/// <summary>Calls one action at the beginning of a using block and another one at its end.</summary>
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
