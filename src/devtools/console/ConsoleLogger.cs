using System.Diagnostics;

namespace Zephra;

/// <summary>
/// Records the latest log entries for developers, and keeps errors longer than the others. Can be called from any thread.
/// </summary>
public static class ConsoleLogger
{
    static readonly LinkedList<LogInfo> infos = [];

    public static bool IsRunning { get; private set; }

    /// <summary>The largest number of entries that are kept.</summary>
    public static int MaxSaveCount { get; private set; } = 2000;

    /// <summary>The largest number of old errors that are kept when the log is full. Newer entries are deleted in their place.</summary>
    public static int MaxSaveCountForErrorLog { get; private set; } = 500;

    public static int CurrentLogCount => Read(infos => infos.Count);
    public static int CurrentErrorLogCount => Read(infos => infos.Count(info => info.IsError));

    public static void Activate()
    {
        if (IsRunning) return;
        IsRunning = true;
        Log.Written += SaveLogInfo;
    }

    /// <summary>Stops recording. Earlier entries stay.</summary>
    public static void Stop()
    {
        IsRunning = false;
        Log.Written -= SaveLogInfo;
    }

    static void SaveLogInfo(LogLevel level, string text, Exception? error)
    {
        if (!CheatManager.IsCheat) return;
        var type = error != null ? CustomLogType.Exception : level switch
        {
            LogLevel.Warning => CustomLogType.Warning,
            LogLevel.Error => CustomLogType.Error,
            LogLevel.Assert => CustomLogType.Assert,
            _ => CustomLogType.Log,
        };
        Add(type switch
        {
            CustomLogType.Exception => new LogInfo(type, $"{text}: {error!.Message}", $"{error}"),
            CustomLogType.Error => new LogInfo(type, text, $"{new StackTrace(2)}"),
            _ when text.Split("\n   at ", 2) is [var title, var trace] => new(type, title, $"   at {trace}"),
            _ => new(type, text, ""),
        });
    }

    internal static void Add(LogInfo info)
    {
        lock (infos)
        {
            infos.AddFirst(info);
            if (infos.Count > MaxSaveCount) EvictOne();
        }
    }

    /// <summary>Deletes the oldest entry, but skips old errors: at most <see cref="MaxSaveCountForErrorLog"/> of them.</summary>
    static void EvictOne()
    {
        var oldest = infos.Last!;
        for (int spared = 0; spared < MaxSaveCountForErrorLog && oldest is { Value.IsError: true, Previous: { } newer }; spared++)
            oldest = newer;
        infos.Remove(oldest);
    }

    public static void SetMaxCount(int count)
    {
        if (count < 0) return;
        lock (infos)
        {
            MaxSaveCount = count;
            if (count == 0) infos.Clear();
            while (infos.Count > count) EvictOne();
        }
    }

    public static void SetMaxErrorCount(int count) => MaxSaveCountForErrorLog = count;

    public static void ClearExceptError()
    {
        lock (infos)
        {
            var at = infos.First;
            while (at != null)
            {
                var next = at.Next;
                if (!at.Value.IsError) infos.Remove(at);
                at = next;
            }
        }
    }

    public static void ClearAll()
    {
        lock (infos) infos.Clear();
    }

    /// <summary>Returns a copy of the current entries, the newest first.</summary>
    public static LogInfo[] GetAllLogInfos() => Read(infos => infos.ToArray());

    public static List<LogInfo> QueryLogInfos(Func<LogInfo, bool> isWanted) => [.. GetAllLogInfos().Where(isWanted)];

    static T Read<T>(Func<LinkedList<LogInfo>, T> read)
    {
        lock (infos) return read(infos);
    }
}
