namespace Zephra;

/// <summary>The texts before and after each wrapped log entry, by which related entries can be found in a long log.</summary>
public static class GlobalLogWrapper
{
    public static string Prefix { get; set; } = "";
    public static string Postfix { get; set; } = "";

    public static void Reset() => Prefix = Postfix = "";
}
