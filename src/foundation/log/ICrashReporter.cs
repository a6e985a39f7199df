namespace Zephra;

/// <summary>Receives errors, and the log entries before them. Can be called from any thread.</summary>
public interface ICrashReporter
{
    void SetUserId(string id);
    void SetCustomKey(string key, string value);
    void Log(string line);
    void Report(string error);

    /// <summary>Reports the error that ends the program.</summary>
    void ReportEnd(string error);
}
