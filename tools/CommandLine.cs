namespace Zephra.Tools;

static class CommandLine
{
    /// <summary>The exit code for an unknown name or a bad argument.</summary>
    public const int Misuse = 2;

    public static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return Misuse;
    }
}
