namespace Zephra;

/// <summary>A prefix and a postfix for log entries, by which all entries of one operation can be found in the log.</summary>
public static class GlobalLogWrapper
{
    public static string Prefix { get; set; } = "";
    public static string Postfix { get; set; } = "";

    public static void Reset() => Prefix = Postfix = "";
}
