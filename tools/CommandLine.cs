namespace Zephra.Tools;

static class CommandLine
{
    /// The exit code for an unknown name or a bad argument.
    public const int Misuse = 2;

    public static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return Misuse;
    }
}
