using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>
/// Writes each crash report into a text file on this computer: the error, facts about the installation, and the last entries of the log.
/// </summary>
public sealed partial class CrashFiles(string folder) : ICrashReporter
{
    const int MaxReports = 20, MaxLines = 200;

    /// <summary>Matches the beginning of a log entry, which names its frame or thread.</summary>
    [GeneratedRegex(@"^(M\|\d+|T\d+)\|")] private static partial Regex Place { get; }

    readonly Dictionary<string, string> keys = [];
    readonly Queue<string> lines = new();
    readonly HashSet<string> reported = [];

    public void SetUserId(string id) => SetCustomKey("user", id);

    public void SetCustomKey(string key, string value)
    {
        lock (lines) keys[key] = value;
    }

    public void Log(string line)
    {
        lock (lines)
        {
            lines.Enqueue(line);
            if (lines.Count > MaxLines) lines.Dequeue();
        }
    }

    public void Report(string error)
    {
        lock (lines)
            if (reported.Count < MaxReports) Write(error);
    }

    public void ReportEnd(string error)
    {
        lock (lines) Write(error);
    }

    void Write(string error)
    {
        // An error that occurs in every frame is reported once.
        if (!reported.Add(Place.Replace(error, ""))) return;
        string[] report = [error, "", .. keys.Select(pair => $"{pair.Key}: {pair.Value}"), "", .. lines, ""];
        SafeFile.Write(Path.Combine(folder, $"{Clock.UtcNow:yyyy-MM-dd HH.mm.ss} {reported.Count:D2}.txt"), string.Join('\n', report));
        foreach (string old in Directory.GetFiles(folder).Order().SkipLast(MaxReports)) File.Delete(old);
    }
}
