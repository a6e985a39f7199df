namespace Zephra;

/// <summary>
/// Writes log entries that developers can find in a long log: with <see cref="EnablePrefix"/>, a conspicuous line is written before each
/// entry.
/// </summary>
public static class ColoredDebug
{
    static readonly Kept<bool> isEnabled = new("ColoredDebug_EnablePrefix") { StaysHere = true };
    static readonly Kept<string> prefix = new("ColoredDebug_Prefix", "#####################") { StaysHere = true };

    public static bool EnablePrefix { get => isEnabled.Value; set => isEnabled.Value = value; }
    public static string Prefix { get => prefix.Value; set => prefix.Value = value; }

    public static void Log(string message, DebugColor color) => Log(message, color switch
    {
        DebugColor.Cyan => "00FFFF", DebugColor.Lime => "00FF22", DebugColor.Yellow => "FFFF00", DebugColor.White => "FFFFFF",
        DebugColor.Orange => "FAD656", DebugColor.Purple => "C99BFF", DebugColor.Red => "D77265",
        _ => throw new ArgumentOutOfRangeException(nameof(color)),
    });

    /// <summary>Writes an entry. The log is plain text: the colour only tells readers of the code what kind of entry it is.</summary>
    public static void Log(string message, string colorCode)
    {
        if (EnablePrefix) Debugger.Info(Prefix);
        Debugger.Info(message.WrapLog());
    }
}
