using System.Diagnostics;
using System.Text;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Reminds the player while the game doesn't run. What there is to say lies in a file that the game takes back at its start. A small
/// process shows it: the system's scheduler starts that at each time. Only where there's none the process waits, and ends with the last
/// reminder.
/// </summary>
static class Reminders
{
    /// <summary>Begins the small process. The player's folder follows in figures, and another word where it has to wait.</summary>
    public const string Argument = "--remind";
    const string Waiting = "waiting";

    /// <summary>A scheduler may be early by a moment.</summary>
    static readonly TimeSpan pause = TimeSpan.FromMinutes(1);

    /// <summary>The desktop takes a reminder a moment after it was given.</summary>
    static readonly TimeSpan delivery = TimeSpan.FromSeconds(3);

    static Task takenBack = Task.CompletedTask;

    static string Place => Path.Combine(Folders.Data, "reminders");
    static string Player => Convert.ToHexString(Encoding.UTF8.GetBytes(Folders.Data));

    static Schedule? Plan => Schedule.For(new(OnlyGame.NameOf(Folders.Data), Programs.Own, Argument, Player));

    /// <summary>Called when the game has ended.</summary>
    public static void HandOver()
    {
        takenBack.Wait();
        if (Alarm.Entrys.Count == 0) return;
        Keep(Alarm.Entrys);
        var times = Alarm.Entrys.Select(entry => entry.time).Distinct().Order().Take(Schedule.MostTimes);
        bool isPlanned = false;
        Guard.Try(() => isPlanned = Plan?.Set(times) == true, "the system's scheduler");
        if (!isPlanned) Wait();
    }

    /// <summary>The player is back, and nothing is left to say.</summary>
    public static void TakeBack()
    {
        if (!File.Exists(Place)) return;
        File.Delete(Place);
        takenBack = Task.Run(static () => Guard.Try(() => Plan?.Clear()));
    }

    /// <summary>Eleven o'clock stays eleven o'clock wherever the player travels.</summary>
    static void Keep(IEnumerable<Alarm.Entry> entries) => SafeFile.Write(Place,
        Json.Compact.Write(entries.Select(entry => entry with { time = DateTime.SpecifyKind(entry.time, DateTimeKind.Unspecified) })));

    /// <summary>The process is cut off from whatever started the game: a terminal may close, and nobody waits for its output.</summary>
    static void Wait()
    {
        string[] own = [Programs.Own, Argument, Player, Waiting];
        var apart = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(own[0], own[1..]) { UseShellExecute = true, WindowStyle = ProcessWindowStyle.Hidden }
            : new("/bin/sh", ["-c", """exec "$0" "$@" </dev/null >/dev/null 2>&1 &""", .. own]);
        Process.Start(apart)?.Dispose();
    }

    /// <summary>The small process.</summary>
    public static int Run(string player, params string[] how)
    {
        Folders.Data = Encoding.UTF8.GetString(Convert.FromHexString(player));
        // The folder's disk can be taken out while the process waits: it holds nothing there.
        Environment.CurrentDirectory = Path.GetTempPath();
        // One that still waits since an earlier game finds the new reminders, too.
        using var only = FileLock.Take(Path.GetFullPath($"{OnlyGame.NameOf(Folders.Data)}.reminding"));
        if (only == null) return 0;
        while (File.Exists(Place) && Json.Compact.TryRead(File.ReadAllText(Place), out Alarm.Entry[]? entries, out _) && entries.Length > 0)
        {
            var now = DateTime.Now;
            // Of several that came due while the computer slept, the last one says enough.
            if (entries.Where(entry => entry.time <= now + pause).MaxBy(entry => entry.time) is { } due)
            {
                Keep(entries.Where(entry => entry.time > due.time));
                DesktopNotification.Show(due.ToNotification());
                Thread.Sleep(delivery);
            }
            else if (how is [Waiting]) Thread.Sleep(pause);
            else return 0;
        }
        Plan?.Clear();
        return 0;
    }
}
