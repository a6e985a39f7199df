/*
 * Registers one errand as a task of the Windows scheduler. Set turns the times into an XML
 * definition through TaskText, puts it in a temporary file and lets schtasks import it; Clear
 * removes the task. Both find the task by the errand's name, so a new Set overwrites the earlier
 * one.
 */
using System.Runtime.Versioning;
using System.Security;
using System.Security.Principal;
using System.Text;

namespace Zephra;

/// <summary>
/// Starts a program at set times with the Windows task scheduler. Windows deletes the task <see cref="DaysToCatchUp"/> days after its last
/// time.
/// </summary>
sealed class WindowsSchedule(Errand errand) : Schedule
{
    /// <summary>The number of days after the last time during which Windows makes up for a missed start.</summary>
    const int DaysToCatchUp = 30;

    [SupportedOSPlatform("windows")]
    public override void Set(IEnumerable<DateTime> times)
    {
        string file = Path.Combine(Folders.Data, $"{errand.Name}.xml");
        try
        {
            using var user = WindowsIdentity.GetCurrent();
            // The text has no XML declaration, so the byte order mark that this encoding writes is
            // what shows it to be UTF-16.
            File.WriteAllText(file, TaskText(times, $"{user.User}"), Encoding.Unicode);
            RunSchtasks("/Create", "/F", "/TN", errand.Name, "/XML", file);
        }
        finally
        {
            // Programs.Run waits for schtasks to end, so the file has been read by now.
            File.Delete(file);
        }
    }

    /// <summary>
    /// /F skips the confirmation prompt. If there is no such task, schtasks fails and Programs.Run
    /// only logs it.
    /// </summary>
    public override void Clear() => RunSchtasks("/Delete", "/F", "/TN", errand.Name);

    static void RunSchtasks(params string[] what) => Programs.Run(Path.Combine(Environment.SystemDirectory, "schtasks.exe"), what);

    internal string TaskText(IEnumerable<DateTime> times, string user)
    {
        DateTime[] all = [.. times];
        // All triggers share this end: times on days 3 and 7 both expire on day 37. Max throws if
        // there are no times.
        string end = $"{all.Max().AddDays(DaysToCatchUp):s}";
        return $"""
            <Task version="1.2" xmlns="http://schemas.microsoft.com/windows/2004/02/mit/task">
              <Triggers>
                {string.Concat(all.Select(time =>
                    $"<TimeTrigger><StartBoundary>{time:s}</StartBoundary><EndBoundary>{end}</EndBoundary></TimeTrigger>"))}
              </Triggers>
              <Principals>
                <Principal id="Player"><UserId>{user}</UserId><LogonType>InteractiveToken</LogonType></Principal>
              </Principals>
              <Settings>
                <DisallowStartIfOnBatteries>false</DisallowStartIfOnBatteries>
                <StopIfGoingOnBatteries>false</StopIfGoingOnBatteries>
                <StartWhenAvailable>true</StartWhenAvailable>
                <DeleteExpiredTaskAfter>PT0S</DeleteExpiredTaskAfter>
              </Settings>
              <Actions Context="Player">
                <Exec>
                  <Command>{SecurityElement.Escape(errand.Program)}</Command>
                  <Arguments>{errand.Argument} {errand.Value}</Arguments>
                </Exec>
              </Actions>
            </Task>
            """;
    }
}
