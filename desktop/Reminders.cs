using System.Diagnostics;
using System.Text;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Shows reminders while the game isn't running. They're in a file, which the game deletes at its start. At the time of each reminder, the
/// system's scheduler starts a small process, which shows it. If there's no scheduler, the process runs until the last reminder.
/// </summary>
static class Reminders
{
    /// <summary>
    /// The argument that starts the small process. It's followed by the player's folder in hex and, if the process has to wait for the
    /// times itself, by <see cref="Waiting"/>.
    /// </summary>
    public const string Argument = "--remind";
    const string Waiting = "waiting";

    /// <summary>
    /// The time between two checks by a waiting process. Reminders can be shown this much too early, as a scheduler may start the process a
    /// little too soon.
    /// </summary>
    static readonly TimeSpan pause = TimeSpan.FromMinutes(1);

    /// <summary>The time that the process waits after it has sent a notification: the desktop accepts it a moment later.</summary>
    static readonly TimeSpan delivery = TimeSpan.FromSeconds(3);

    static Task takenBack = Task.CompletedTask;

    static string FilePath => Path.Combine(Folders.Data, "reminders");
    static string Player => Convert.ToHexString(Encoding.UTF8.GetBytes(Folders.Data));

    static Schedule? Plan => Schedule.For(new(OnlyGame.NameOf(Folders.Data), Programs.Own, Argument, Player));

    /// <summary>
    /// Hands the reminders over to the system's scheduler or, if there's none, to a process that waits. Called when the game has ended.
    /// </summary>
    public static void HandOver()
    {
        takenBack.Wait();
        if (Alarm.Entrys.Count == 0) return;
        Save(Alarm.Entrys);
        var times = Alarm.Entrys.Select(entry => entry.time).Distinct().Order().Take(Schedule.MaxTimes);
        bool isPlanned = false;
        Guard.Try(() => isPlanned = Plan?.Set(times) == true, "the system's scheduler");
        if (!isPlanned) StartWaiting();
    }

    /// <summary>Takes the reminders back when the game starts: there's nothing to remind the player of any more.</summary>
    public static void TakeBack()
    {
        if (!File.Exists(FilePath)) return;
        File.Delete(FilePath);
        takenBack = Task.Run(static () => Guard.Try(() => Plan?.Clear()));
    }

    /// <summary>
    /// Writes the reminders to their file, with times without a time zone: eleven o'clock stays eleven o'clock wherever the player travels.
    /// </summary>
    static void Save(IEnumerable<Alarm.Entry> entries) => SafeFile.Write(FilePath,
        Json.Compact.Write(entries.Select(entry => entry with { time = DateTime.SpecifyKind(entry.time, DateTimeKind.Unspecified) })));

    /// <summary>
    /// Starts the process that waits. It's detached from whatever started the game: a terminal may close, and nobody reads its output.
    /// </summary>
    static void StartWaiting()
    {
        string[] own = [Programs.Own, Argument, Player, Waiting];
        var apart = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(own[0], own[1..]) { UseShellExecute = true, WindowStyle = ProcessWindowStyle.Hidden }
            : new("/bin/sh", ["-c", """exec "$0" "$@" </dev/null >/dev/null 2>&1 &""", .. own]);
        Process.Start(apart)?.Dispose();
    }

    /// <summary>The small process's main method.</summary>
    public static int Run(string player, params string[] how)
    {
        Folders.Data = Encoding.UTF8.GetString(Convert.FromHexString(player));
        // The process has no open folder on the player's disk, so that he can unmount the disk.
        Environment.CurrentDirectory = Path.GetTempPath();
        // A process of an earlier run may still be waiting. It also reads the new reminders, so this process isn't needed.
        using var only = FileLock.Take(Path.GetFullPath($"{OnlyGame.NameOf(Folders.Data)}.reminding"));
        if (only == null) return 0;
        while (File.Exists(FilePath) && Json.Compact.TryRead(File.ReadAllText(FilePath), out Alarm.Entry[]? entries, out _)
            && entries.Length > 0)
        {
            var now = DateTime.Now;
            if (Alarm.LatestDue(entries, now + pause) is [var last, ..] due)
            {
                Save(entries.Where(entry => entry.time > last.time));
                foreach (var entry in due) DesktopNotification.Show(entry.ToNotification());
                Thread.Sleep(delivery);
            }
            else if (how is [Waiting]) Thread.Sleep(pause);
            else return 0;
        }
        Plan?.Clear();
        return 0;
    }
}
