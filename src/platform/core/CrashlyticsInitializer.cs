namespace Zephra;

/// <summary>Passes log entries on to the crash reporter: assertions and exceptions as reports, all others as what led to them.</summary>
public static class CrashlyticsInitializer
{
    static bool isListening, isIdentified;

    public static ICrashReporter Reporter
    {
        get;
        set => (field, isIdentified) = (value, false);
    } = new CrashFiles(Path.Combine(Folders.Data, "crashes"));

    /// <summary>Begins to pass on log entries. Further calls do nothing.</summary>
    public static void InitCrashlytics()
    {
        if (isListening) return;
        isListening = true;
        Debugger.OnSendAllowedLog += OnSendAllowedLog;
        AppDomain.CurrentDomain.UnhandledException += OnUnresolvedException;
    }

    static void OnSendAllowedLog(LogLevel level, string text)
    {
        // No entry comes here before the player has agreed to the terms.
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
