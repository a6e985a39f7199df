namespace Zephra.Backends.Tests;

/// <summary>Tests of the services without the game. Each test has new services, which mustn't log an error.</summary>
public abstract class LoneServices : IAsyncLifetime
{
    /// <summary>A Tuesday. On some other days of the week, nobody can join a race.</summary>
    protected static readonly DateTime now = new(2026, 5, 5, 12, 0, 0, DateTimeKind.Utc);

    readonly List<string> faults = [];

    protected Backend Backend { get; private set; } = null!;

    protected string Folder { get; } = Path.Combine(Folders.Data, Path.GetRandomFileName());

    public async ValueTask InitializeAsync()
    {
        // Failed tasks of earlier tests are logged when they're collected: without this, they could count as this test's errors.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Log.Written += Note;
        await Start();
    }

    public async ValueTask DisposeAsync()
    {
        await Backend.DisposeAsync();
        Log.Written -= Note;
        Assert.Empty(faults);
    }

    async Task Start()
    {
        Backend = await Begin();
        Backend.Clock.Set(now);
    }

    protected virtual Task<Backend> Begin() => Backend.Start(Folder, port: 0);

    /// <summary>Restarts the services in the same folder. An action can change something there while they're stopped.</summary>
    protected async Task Restart(Action? meanwhile = null)
    {
        await Backend.DisposeAsync();
        meanwhile?.Invoke();
        await Start();
    }

    protected virtual bool IsFault(string text) => true;

    void Note(LogLevel level, string text, Exception? error)
    {
        if (level >= LogLevel.Error && IsFault(text)) lock (faults) faults.Add($"{text} {error}");
    }
}
