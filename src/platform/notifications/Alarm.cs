namespace Zephra;

/// <summary>
/// Notifications on the desktop that remind the player of the game. While the window is minimised, the game shows them itself. When the
/// program ends, it passes them on to the system's scheduler.
/// </summary>
public static class Alarm
{
    /// <summary>
    /// A reminder. The time is in the player's time zone. Texts have a single line unless `bigText` is set. The picture is drawn on the
    /// background.
    /// </summary>
    public sealed record Entry(string key, string title, string msg, DateTime time, bool isSoundEnabled = false, bool bigText = false,
        string? pictureName = null, string? background = null)
    {
        public Notification ToNotification() =>
            new(title, bigText ? msg : msg.ReplaceLineEndings(" "), isSoundEnabled, pictureName, background);
    }

    static readonly Kept<Entry[]> kept = new("Alarm", []) { StaysHere = true };

    static readonly PerPlayer<(List<Entry> Coming, Entry[] Missed)> known = new(Load);

    static List<Entry> entrys => known.Value.Coming;

    /// <summary>The reminders that are still to come.</summary>
    public static IReadOnlyList<Entry> Entrys => entrys;

    /// <summary>The reminders that came due while the game wasn't running.</summary>
    public static IReadOnlyList<Entry> Missed => known.Value.Missed;

    static (List<Entry>, Entry[]) Load()
    {
        var isComing = kept.Value.ToLookup(entry => entry.time > Clock.Now);
        return ([.. isComing[true]], [.. isComing[false]]);
    }

    /// <summary>Adds a reminder, or replaces the one with the same key. If the time has passed already, nothing changes.</summary>
    public static void Register(string key, string title, string message, DateTime time,
        bool isSoundEnabled = false, bool bigText = false, string? pictureName = null, string? background = null)
    {
        if (time <= Clock.Now) return;
        Unregister(key);
        entrys.Add(new(key, title, message, time, isSoundEnabled, bigText, pictureName, background));
        Save();
    }

    /// <summary>Adds a reminder for this number of hours from now.</summary>
    public static void Register(string key, string title, string message, double intervalHours,
        bool isSoundEnabled = false, bool bigText = false, string? pictureName = null, string? background = null) =>
        Register(key, title, message, Clock.Now.AddHours(intervalHours), isSoundEnabled, bigText, pictureName, background);

    public static void Unregister(string key)
    {
        if (entrys.RemoveAll(entry => entry.key == key) > 0) Save();
    }

    public static void AllUnregister()
    {
        entrys.Clear();
        Save();
    }

    static void Save() => kept.Value = [.. entrys];

    /// <summary>Shows the reminders that have come due.</summary>
    public static void ShowDue()
    {
        if (LatestDue(entrys, Clock.Now) is not [var last, ..] due) return;
        foreach (var entry in due)
            if (!App.Notify(entry.ToNotification())) Debugger.Warning($"The desktop doesn't show the reminder {entry.key}");
        entrys.RemoveAll(entry => entry.time <= last.time);
        Save();
    }

    /// <summary>
    /// Returns the reminders to show at this time. If the computer has slept, so that several times have passed, these are only the
    /// reminders of the last one.
    /// </summary>
    public static Entry[] LatestDue(IEnumerable<Entry> entries, DateTime now) =>
        entries.Where(entry => entry.time <= now).GroupBy(entry => entry.time).MaxBy(group => group.Key)?.ToArray() ?? [];
}
