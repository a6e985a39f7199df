namespace Zephra;

public enum CustomLogType { Log = 1, Warning, Error, Assert, Exception }

/// <summary>One line of the log, and when it was written.</summary>
public sealed record LogInfo(CustomLogType Type, string Title, string StackTrace)
{
    /// <summary>The game's own log marks its lines with the thread, the main one with this.</summary>
    const string MainThreadMark = "M|";

    public DateTime LogTime { get; } = Clock.Now;
    public double ElapsedSecondSinceStartUp { get; } = Clock.SinceStart;
    public long FrameCount { get; } = Clock.Frame;

    public bool IsFromPlatform => Title.StartsWith(MainThreadMark, StringComparison.Ordinal);
    public bool IsError => Type >= CustomLogType.Error;

    /// <summary>In capitals or not.</summary>
    public bool Has(string word, bool includeStackTrace) =>
        Title.Contains(word, StringComparison.OrdinalIgnoreCase)
            || includeStackTrace && StackTrace.Contains(word, StringComparison.OrdinalIgnoreCase);
}
