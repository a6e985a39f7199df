namespace Zephra;

public enum CustomLogType { Log = 1, Warning, Error, Assert, Exception }

/// <summary>A log entry and when it was written.</summary>
public sealed record LogInfo(CustomLogType Type, string Title, string StackTrace)
{
    /// <summary>The mark of the main thread. The game's log begins each entry with a mark for the thread that has written it.</summary>
    const string MainThreadMark = "M|";

    public DateTime LogTime { get; } = Clock.Now;
    public double ElapsedSecondSinceStartUp { get; } = Clock.SinceStart;
    public long FrameCount { get; } = Clock.Frame;

    public bool IsFromPlatform => Title.StartsWith(MainThreadMark);
    public bool IsError => Type >= CustomLogType.Error;

    /// <summary>Whether the entry contains a word, in upper or lower case.</summary>
    public bool Has(string word, bool includeStackTrace) =>
        Title.Contains(word, StringComparison.OrdinalIgnoreCase)
            || includeStackTrace && StackTrace.Contains(word, StringComparison.OrdinalIgnoreCase);
}
