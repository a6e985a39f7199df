namespace Zephra;

/// <summary>
/// Has the operating system do an errand at certain times. That outlasts the computer's shutdown: what was missed comes soon after the next
/// login. Wherever the program lies, its name is a name in what is written here, and never a command.
/// </summary>
public abstract class Schedule
{
    /// <summary>A system's scheduler takes no more for one errand.</summary>
    public const int MostTimes = 48;

    /// <summary>Null where the system has no scheduler for its users.</summary>
    public static Schedule? For(Errand errand) =>
        OperatingSystem.IsWindows() ? new WindowsSchedule(errand) : OperatingSystem.IsMacOS() ? new MacSchedule(errand)
        : LinuxSchedule.IsThere ? new LinuxSchedule(errand) : null;

    /// <summary>The times are the player's own, and take the place of all before. False where the system doesn't accept them.</summary>
    public abstract bool Set(IEnumerable<DateTime> times);

    /// <summary>Takes back all that was written for it.</summary>
    public abstract void Clear();

    /// <summary>For systems with a shell: does the errand. Where somebody has deleted the program, the files go, too.</summary>
    protected static IEnumerable<string> DoOrTidyUp(Errand errand, params string[] files) =>
    [
        "/bin/sh", "-c", "test -x \"$0\" && exec \"$0\" \"$1\" \"$2\"; shift 2; rm -f \"$@\"",
        errand.Program, errand.Argument, errand.Value, .. files,
    ];
}
