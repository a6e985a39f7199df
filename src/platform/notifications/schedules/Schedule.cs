namespace Zephra;

/// <summary>
/// Lets the operating system start a program at certain times, even after a restart of the computer. Missed times are made up for soon
/// after the next login. The program's path is always quoted or escaped, so that no part of it can act as a command.
/// </summary>
public abstract class Schedule
{
    /// <summary>The largest number of times at which a program can be started. Windows accepts no more.</summary>
    public const int MaxTimes = 48;

    /// <summary>Returns the scheduler of this operating system, or null if the system has none for its users.</summary>
    public static Schedule? For(Errand errand) =>
        OperatingSystem.IsWindows() ? new WindowsSchedule(errand) : OperatingSystem.IsMacOS() ? new MacSchedule(errand)
        : LinuxSchedule.IsThere ? new LinuxSchedule(errand) : null;

    /// <summary>Replaces all earlier times by new ones, in the player's time zone.</summary>
    public abstract void Set(IEnumerable<DateTime> times);

    /// <summary>Deletes everything that was written for the errand.</summary>
    public abstract void Clear();

    /// <summary>
    /// Returns the command that runs the errand, for systems with a shell. If the program was deleted in the meantime, the command deletes
    /// the schedule's files instead.
    /// </summary>
    protected static IEnumerable<string> DoOrTidyUp(Errand errand, params string[] files) =>
    [
        "/bin/sh", "-c", "test -x \"$0\" && exec \"$0\" \"$1\" \"$2\"; shift 2; rm -f \"$@\"",
        errand.Program, errand.Argument, errand.Value, .. files,
    ];
}
