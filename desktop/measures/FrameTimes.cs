using System.Runtime.InteropServices;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// The longest frame at each place of a session. It counts what the main thread works, not what it waits for, so that a busy machine
/// changes little.
/// </summary>
sealed class FrameTimes
{
    const int LinuxThread = 3, MacThread = 16;

    readonly List<(string Place, double Worst)> places = [];
    double last = Now;

    public FrameTimes(string place)
    {
        Place = place;
        Window.FrameDone += Note;
    }

    /// <summary>Where the player is from now on.</summary>
    public string Place { set => places.Add((value, 0)); }

    public IEnumerable<(string Place, double Worst)> Places => places;

    void Note()
    {
        double now = Now;
        places[^1] = (places[^1].Place, Math.Max(places[^1].Worst, now - last));
        last = now;
    }

    /// <summary>In milliseconds.</summary>
    static double Now
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Clock.SinceStart * 1000; // it counts a thread's work in sixtieths of a second
            clock_gettime(OperatingSystem.IsMacOS() ? MacThread : LinuxThread, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    struct Time
    {
        public nint Seconds, Nanoseconds;
    }

    [DllImport("libc")] static extern int clock_gettime(int clock, out Time time);
}
