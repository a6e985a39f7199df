using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Zephra.Engine;

/// <summary>
/// A clock that nobody can set and that goes on while the computer sleeps. .NET's Stopwatch stands still then, except on Windows.
/// </summary>
public static class Uptime
{
    /// <summary>The ids of this clock for clock_gettime.</summary>
    const int LinuxBootTime = 7, MacMonotonic = 6;

    readonly struct Time
    {
        public readonly nint Seconds, Nanoseconds;
    }

    public static double Seconds =>
        !OperatingSystem.IsWindows() && clock_gettime(OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime, out var time) == 0
            ? time.Seconds + time.Nanoseconds / 1e9
            : Stopwatch.GetElapsedTime(0).TotalSeconds;

    [DllImport("libc")] static extern int clock_gettime(int clock, out Time time);
}
