using System.Security;
using static System.Environment;

namespace Zephra;

/// <summary>
/// Starts a program at set times with a launch agent. The agent also runs at each login, as launchd skips times at which the computer was
/// off.
/// </summary>
sealed class MacSchedule(Errand errand) : Schedule
{
    string Agent => Path.Combine(GetFolderPath(SpecialFolder.UserProfile), "Library", "LaunchAgents", $"{errand.Name}.plist");

    public override void Set(IEnumerable<DateTime> times)
    {
        SafeFile.Write(Agent, AgentText(times));
        Programs.Run("/bin/launchctl", "load", Agent);
    }

    /// <summary>Deletes the agent. If launchd has started this very program by the agent, the program ends here.</summary>
    public override void Clear()
    {
        File.Delete(Agent);
        Programs.Run("/bin/launchctl", "remove", errand.Name);
    }

    internal string AgentText(IEnumerable<DateTime> times) => $"""
        <?xml version="1.0" encoding="UTF-8"?>
        <plist version="1.0">
        <dict>
          <key>Label</key><string>{errand.Name}</string>
          <key>ProgramArguments</key>
          <array>
            {string.Concat(DoOrTidyUp(errand, Agent).Select(word => $"<string>{SecurityElement.Escape(word)}</string>"))}
          </array>
          <key>RunAtLoad</key><true/>
          <key>StartCalendarInterval</key>
          <array>
            {string.Concat(times.Select(time => $"<dict>{Part("Month", time.Month)}{Part("Day", time.Day)}{Part("Hour", time.Hour)}"
                + $"{Part("Minute", time.Minute)}</dict>"))}
          </array>
        </dict>
        </plist>
        """;

    static string Part(string name, int number) => $"<key>{name}</key><integer>{number}</integer>";
}
