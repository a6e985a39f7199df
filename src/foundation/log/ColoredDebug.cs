namespace Zephra;

/// <summary>Lines that a developer looks for in a long log: where it's switched on, a mark stands before each.</summary>
public static class ColoredDebug
{
    public static bool EnablePrefix
    {
        get => PrefsHelper.GetBool("ColoredDebug_EnablePrefix");
        set => PrefsHelper.SetBool("ColoredDebug_EnablePrefix", value);
    }

    public static string Prefix
    {
        get => Preferences.GetText("ColoredDebug_Prefix", "#####################");
        set => PrefsHelper.SetText("ColoredDebug_Prefix", value);
    }

    public static void Log(string message)
    {
        if (EnablePrefix) Debugger.Info(Prefix);
        Debugger.Info(message.WrapLog());
    }
}
