namespace Zephra.Tools;

static class Tool
{
    /// <summary>Prints why a command can't do its work, and returns its exit code.</summary>
    public static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return 2; // 1 means that a command has found faults
    }
}
