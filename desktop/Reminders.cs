using System.Diagnostics;
using System.Globalization;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Reminds the player while the game doesn't run. What there is to say lies in a file that the game takes back at its start. A small
/// process shows it: the system starts that at the right time, where it can; else the process waits, and ends with the last reminder.
/// </summary>
static class Reminders
{
    public const string Argument = "--remind";

    static readonly TimeSpan longestSleep = TimeSpan.FromMinutes(1);

    static string Place => Path.Combine(Folders.Data, "reminders");

    /// <summary>Called when the game has ended.</summary>
    public static void HandOver()
    {
        if (Alarm.Entrys.Count == 0) return;
        Keep(Alarm.Entrys);
        // The process is cut off from whatever started the game: a terminal may close, and nobody waits for its output.
        var own = Own;
        var apart = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(own.FileName, own.ArgumentList) { UseShellExecute = true, WindowStyle = ProcessWindowStyle.Hidden }
            : new("/bin/sh", ["-c", """exec "$@" </dev/null >/dev/null 2>&1 &""", "", own.FileName, .. own.ArgumentList]);
        Process.Start(apart)?.Dispose();
    }

    /// <summary>The player is back, and nothing is left to say.</summary>
    public static void TakeBack() => File.Delete(Place);

    static void Keep(IReadOnlyList<Alarm.Entry> entries) => SafeFile.Write(Place, Json.Compact.Write(entries));

    /// <summary>The program once more, as the small process.</summary>
    static ProcessStartInfo Own
    {
        get
        {
            string program = Environment.ProcessPath!;
            string[] own = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
            return new(program, [.. own, Argument, Folders.Data]);
        }
    }

    /// <summary>The small process.</summary>
    public static int Run(string folder)
    {
        Folders.Data = folder;
        // One that still waits since an earlier game finds the new reminders, too.
        using var only = FileLock.Take(Path.Combine(folder, "reminding"));
        if (only == null) return 0;
        while (File.Exists(Place) && Json.Compact.TryRead(File.ReadAllText(Place), out Alarm.Entry[]? entries, out _) && entries.Length > 0)
        {
            var now = DateTime.Now;
            // Of several that came due while the computer slept, the last one says enough.
            if (entries.Where(entry => entry.time <= now).MaxBy(entry => entry.time) is { } due)
            {
                Keep([.. entries.Where(entry => entry.time > now)]);
                Window.Notify(due.title, due.msg);
                continue;
            }
            var next = entries.Min(entry => entry.time);
            if (IsLeftToSystem(next)) return 0;
            Thread.Sleep(next - now < longestSleep ? next - now : longestSleep);
        }
        return 0;
    }

    /// <summary>Whether it starts the process at that time.</summary>
    static bool IsLeftToSystem(DateTime time)
    {
        if (!OperatingSystem.IsLinux()) return false;
        // A timer for each time and player: a second one of that name would be refused.
        string name = $"{OnlyGame.NameOf(Folders.Data)}-{time:yyyyMMddHHmmss}";
        return Does("systemctl", "--user", "--quiet", "is-active", $"{name}.timer")
            || Does("systemd-run", ["--user", "--quiet", "--collect", $"--unit={name}",
                $"--on-calendar={time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)}", Own.FileName, .. Own.ArgumentList]);
    }

    static bool Does(string command, params string[] arguments)
    {
        try
        {
            var quietly = new ProcessStartInfo(command, arguments) { RedirectStandardError = true, RedirectStandardOutput = true };
            using var process = Process.Start(quietly)!;
            process.WaitForExit();
            return process.ExitCode == 0;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return false; // there is no such command
        }
    }
}
