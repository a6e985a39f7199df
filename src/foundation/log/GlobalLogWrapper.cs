namespace Zephra;

/// <summary>What stands before and after each line that is wrapped, so that the lines of one attempt are found again.</summary>
public static class GlobalLogWrapper
{
    public static string Prefix { get; set; } = "";
    public static string Postfix { get; set; } = "";

    public static void Reset() => Prefix = Postfix = "";
}
