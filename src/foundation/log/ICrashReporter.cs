namespace Zephra;

/// <summary>Gets errors, and the log entries before them. Can be called from any thread.</summary>
public interface ICrashReporter
{
    void SetUserId(string id);
    void SetCustomKey(string key, string value);
    void Log(string line);
    void Report(string error);

    /// <summary>Called for the error with which the program ends, even if the same one was reported before.</summary>
    void ReportEnd(string error);
}
