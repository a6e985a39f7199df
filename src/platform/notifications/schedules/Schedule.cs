namespace Zephra;

/// <summary>
/// Has the operating system start a program at certain times. This outlasts a shutdown: missed times are made up for soon after the next
/// login. The program's path is always written as a quoted name, so that it can never act as a command.
/// </summary>
public abstract class Schedule
{
    /// <summary>The system's schedulers take at most this many times for one errand.</summary>
    public const int MaxTimes = 48;

    /// <summary>Null if the system has no scheduler for its users.</summary>
    public static Schedule? For(Errand errand) =>
        OperatingSystem.IsWindows() ? new WindowsSchedule(errand) : OperatingSystem.IsMacOS() ? new MacSchedule(errand)
        : LinuxSchedule.IsThere ? new LinuxSchedule(errand) : null;

    /// <summary>
    /// Replaces all earlier times by new ones, in the player's own time. Returns false if the system doesn't accept them.
    /// </summary>
    public abstract bool Set(IEnumerable<DateTime> times);

    /// <summary>Deletes everything that was written for the errand.</summary>
    public abstract void Clear();

    /// <summary>
    /// For systems with a shell: the command that runs the errand. If the program was deleted meanwhile, it deletes the schedule's files
    /// instead.
    /// </summary>
    protected static IEnumerable<string> DoOrTidyUp(Errand errand, params string[] files) =>
    [
        "/bin/sh", "-c", "test -x \"$0\" && exec \"$0\" \"$1\" \"$2\"; shift 2; rm -f \"$@\"",
        errand.Program, errand.Argument, errand.Value, .. files,
    ];
}
