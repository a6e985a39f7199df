namespace Zephra;

/// <summary>
/// Passes log entries on to the crash reporter. Failed assertions and exceptions become crash reports. Other entries are added to the next
/// report.
/// </summary>
public static class CrashlyticsInitializer
{
    static bool isListening, isIdentified;

    public static ICrashReporter Reporter
    {
        get;
        set
        {
            field = value;
            isIdentified = false;
        }
    } = new CrashFiles(Path.Combine(Folders.Data, "crashes"));

    /// <summary>Begins to listen to the log and to unhandled exceptions. Later calls do nothing.</summary>
    public static void InitCrashlytics()
    {
        if (isListening) return;
        isListening = true;
        Debugger.OnSendAllowedLog += OnSendAllowedLog;
        AppDomain.CurrentDomain.UnhandledException += OnUnresolvedException;
    }

    static void OnSendAllowedLog(LogLevel level, string text)
    {
        // No entry comes here before the player's data may be reported.
        if (!isIdentified) Identify();
        if (level == LogLevel.Assert) Reporter.Report(text);
        else Reporter.Log(text);
    }

    static void Identify()
    {
        isIdentified = true;
        Reporter.SetUserId(Profile.VID);
        Reporter.SetCustomKey("it", Profile.InstallTimeStr);
        Reporter.SetCustomKey("iv", Profile.InstallVersion + Profile.InstallPrefix);
    }

    static void OnUnresolvedException(object sender, UnhandledExceptionEventArgs arguments)
    {
        try
        {
            Reporter.ReportEnd($"{arguments.ExceptionObject}");
        }
        catch (Exception e)
        {
            Log.Error("CrashlyticsInitializer.OnUnresolvedExceptionHandler:: Failed to resolve exception", e);
        }
    }
}
