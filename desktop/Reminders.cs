using System.Text;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Shows reminders while the game isn't running. They're in a file, which the game deletes at its start. At the time of each reminder, the
/// system's scheduler starts a small process, which shows it. If there's no scheduler, nothing is shown.
/// </summary>
static class Reminders
{
    /// <summary>The argument that starts the small process. It's followed by the player's folder in hex.</summary>
    public const string Argument = "--remind";

    /// <summary>How much too early reminders can be shown, as a scheduler may start the process a little too soon.</summary>
    static readonly TimeSpan tolerance = TimeSpan.FromMinutes(1);

    /// <summary>The time that the process waits after it has sent a notification: the desktop accepts it a moment later.</summary>
    static readonly TimeSpan delivery = TimeSpan.FromSeconds(3);

    static Task takenBack = Task.CompletedTask;

    static string FilePath => Path.Combine(Folders.Data, "reminders");
    static string Player => Convert.ToHexString(Encoding.UTF8.GetBytes(Folders.Data));

    static Schedule? Plan => Schedule.For(new(OnlyGame.NameOf(Folders.Data), Programs.Own, Argument, Player));

    /// <summary>Hands the reminders over to the system's scheduler. Called when the game has ended.</summary>
    public static void HandOver()
    {
        takenBack.Wait();
        if (Alarm.Entrys.Count == 0 || Plan is not { } plan) return;
        Save(Alarm.Entrys);
        plan.Set(Alarm.Entrys.Select(entry => entry.time).Distinct().Order().Take(Schedule.MaxTimes));
    }

    /// <summary>Takes the reminders back when the game starts: there's nothing to remind the player of any more.</summary>
    public static void TakeBack()
    {
        if (!File.Exists(FilePath)) return;
        File.Delete(FilePath);
        takenBack = Task.Run(() => Guard.Try(() => Plan?.Clear()));
    }

    /// <summary>
    /// Writes the reminders to their file, with times without a time zone: eleven o'clock stays eleven o'clock wherever the player travels.
    /// </summary>
    static void Save(IEnumerable<Alarm.Entry> entries) => SafeFile.Write(FilePath,
        Json.Compact.Write(entries.Select(entry => entry with { time = DateTime.SpecifyKind(entry.time, DateTimeKind.Unspecified) })));

    /// <summary>The small process's main method.</summary>
    public static int Run(string player)
    {
        Folders.Data = Encoding.UTF8.GetString(Convert.FromHexString(player));
        while (File.Exists(FilePath) && Json.Compact.TryRead(File.ReadAllText(FilePath), out Alarm.Entry[]? entries, out _)
            && entries.Length > 0)
        {
            if (Alarm.LatestDue(entries, DateTime.Now + tolerance) is not [var last, ..] due) return 0;
            Save(entries.Where(entry => entry.time > last.time));
            foreach (var entry in due) DesktopNotification.Show(entry.ToNotification());
            Thread.Sleep(delivery);
        }
        Plan?.Clear();
        return 0;
    }
}
