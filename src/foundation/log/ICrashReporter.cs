namespace Zephra;

/// <summary>Hears what went wrong, and before that what led to it. From any thread.</summary>
public interface ICrashReporter
{
    void SetUserId(string id);
    void SetCustomKey(string key, string value);
    void Log(string line);
    void Report(string error);

    /// <summary>The program ends with this one, whatever was reported before.</summary>
    void ReportEnd(string error);
}
