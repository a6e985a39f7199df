using static System.Environment;

namespace Zephra;

/// <summary>Starts a program at set times with a systemd timer of the user.</summary>
sealed class LinuxSchedule(Errand errand) : Schedule
{
    static readonly string folder =
        Path.Combine(GetFolderPath(SpecialFolder.ApplicationData, SpecialFolderOption.DoNotVerify), "systemd", "user");

    public static bool IsThere => Directory.Exists("/run/systemd/system");

    string Service => Path.Combine(folder, $"{errand.Name}.service");
    string Timer => Path.Combine(folder, $"{errand.Name}.timer");

    /// <summary>The link that starts the timer at each login.</summary>
    string Link => Path.Combine(folder, "timers.target.wants", $"{errand.Name}.timer");

    public override void Set(IEnumerable<DateTime> times)
    {
        SafeFile.Write(Service, ServiceText);
        SafeFile.Write(Timer, TimerText(times));
        Directory.CreateDirectory(Path.GetDirectoryName(Link)!);
        File.Delete(Link);
        File.CreateSymbolicLink(Link, Timer);
        RunSystemctl("daemon-reload");
        RunSystemctl("restart", $"{errand.Name}.timer");
    }

    public override void Clear()
    {
        foreach (string file in (string[])[Link, Timer, Service]) File.Delete(file);
        RunSystemctl("stop", $"{errand.Name}.timer");
    }

    static void RunSystemctl(params string[] what) => Programs.Run("/usr/bin/env", ["systemctl", "--user", .. what]);

    /// <summary>The text of the service file. The colon stops systemd from replacing variables in the command.</summary>
    internal string ServiceText => $"""
        [Unit]
        Description=Reminds of Zephra

        [Service]
        ExecStart=:{string.Join(' ', DoOrTidyUp(errand, Link, Timer, Service).Select(Quoted))}

        """;

    /// <summary>
    /// Returns the text of the timer file. The errand also runs a minute after each login, to make up for missed times. Earlier, the
    /// desktop may not be able to show notifications yet.
    /// </summary>
    internal static string TimerText(IEnumerable<DateTime> times) => $"""
        [Unit]
        Description=Reminds of Zephra

        [Timer]
        OnStartupSec=1min
        {string.Join('\n', times.Select(time => $"OnCalendar={time:yyyy-MM-dd HH:mm:ss}"))}

        """;

    static string Quoted(string word) =>
        $"\"{word.Replace("\\", "\\\\").Replace("\"", "\\\"").Replace("%", "%%").Replace("\n", "\\n").Replace("\r", "\\r")}\"";
}
