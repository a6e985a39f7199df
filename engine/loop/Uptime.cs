using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Zephra.Engine;

/// <summary>
/// A clock that nobody can turn, and that goes on while the computer sleeps. The usual stopwatch does so on Windows alone.
/// </summary>
public static class Uptime
{
    /// <summary>The systems' own numbers for such a clock.</summary>
    const int LinuxBootTime = 7, MacMonotonic = 6;

    readonly struct Time
    {
        public readonly nint Seconds, Nanoseconds;
    }

    public static double Seconds =>
        !OperatingSystem.IsWindows() && clock_gettime(OperatingSystem.IsMacOS() ? MacMonotonic : LinuxBootTime, out var time) == 0
            ? time.Seconds + time.Nanoseconds / 1e9
            : Stopwatch.GetElapsedTime(0).TotalSeconds;

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Time time);
}
