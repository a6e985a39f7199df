/*
 * Compares the texts that LinuxSchedule, WindowsSchedule and MacSchedule produce for one errand
 * and two times. All three get the same awkward program path, and each has to write it by the
 * rules of its own format. The tests build only the text and hand nothing to the system's
 * scheduler.
 */
using System.Xml.Linq;

namespace Zephra.Game.Tests;

/// <summary>Special characters in a folder's name stay a part of the name, and don't become a command or markup.</summary>
public sealed class ScheduleTests
{
    const string Program = """/home/a"b/%n $HOME; \ <Exec>&'/Zephra""";

    static readonly Errand errand = new("Zephra-1", Program, "--remind", "2F74");

    static readonly DateTime[] times = [new(2026, 12, 25, 11, 0, 0), new(2027, 1, 7, 19, 30, 0)];

    [Fact]
    public void Systemd()
    {
        // A quotation mark gets a backslash, a backslash and a percent sign are doubled, and the
        // other characters stand as they are.
        Assert.Contains(""" "/home/a\"b/%%n $HOME; \\ <Exec>&'/Zephra" "--remind" "2F74" """, new LinuxSchedule(errand).ServiceText);
        Assert.Contains("\nOnCalendar=2026-12-25 11:00:00\nOnCalendar=2027-01-07 19:30:00\n", LinuxSchedule.TimerText(times));
    }

    [Fact]
    public void Task_scheduler()
    {
        // Parsing fails if markup in the path is left unescaped, and it undoes the escapes, so the
        // result can be compared with the plain path.
        var task = XElement.Parse(new WindowsSchedule(errand).TaskText(times, "S-1-5-21"));
        Assert.Equal([Program, "--remind 2F74"], task.Descendants().Where(part => part.Name.LocalName is "Command" or "Arguments")
            .Select(part => part.Value));
        Assert.Equal(["2026-12-25T11:00:00", "2027-01-07T19:30:00"],
            task.Descendants().Where(part => part.Name.LocalName == "StartBoundary").Select(part => part.Value));
    }

    [Fact]
    public void Launchd()
    {
        var agent = XElement.Parse(new MacSchedule(errand).AgentText(times));
        Assert.Equal([Program, "--remind", "2F74"], agent.Descendants("string").Select(part => part.Value).Skip(4).Take(3));
        // Each time becomes month, day, hour and minute, without the year: 25 December, 11:00
        // gives 12, 25, 11, 0.
        Assert.Equal([12, 25, 11, 0, 1, 7, 19, 30], agent.Descendants("integer").Select(part => (int)part));
    }
}
