namespace Zephra;

/// <summary>The marks before and after wrapped log entries, by which the entries of one attempt are found.</summary>
public static class GlobalLogWrapper
{
    public static string Prefix { get; set; } = "";
    public static string Postfix { get; set; } = "";

    public static void Reset() => Prefix = Postfix = "";
}
