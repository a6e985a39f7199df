namespace Zephra;

/// <summary>Lines that a developer looks for in a long log: where it's switched on, a mark stands before each.</summary>
public static class ColoredDebug
{
    static readonly Kept<bool> isEnabled = new("ColoredDebug_EnablePrefix") { StaysHere = true };
    static readonly Kept<string> prefix = new("ColoredDebug_Prefix", "#####################") { StaysHere = true };

    public static bool EnablePrefix { get => isEnabled.Value; set => isEnabled.Value = value; }
    public static string Prefix { get => prefix.Value; set => prefix.Value = value; }

    public static void Log(string message)
    {
        if (EnablePrefix) Debugger.Info(Prefix);
        Debugger.Info(message.WrapLog());
    }
}
