using System.Runtime.InteropServices;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Finds the longest frame on each screen of a short game. Only the time for which the main thread works counts, not the time for which it
/// waits, so the result hardly depends on how busy the computer is.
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

    /// <summary>Sets the name of the screen to which the next frames belong.</summary>
    public string Place { set => places.Add((value, 0)); }

    public IEnumerable<(string Place, double Worst)> Places => places;

    void Note()
    {
        double now = Now;
        places[^1] = (places[^1].Place, Math.Max(places[^1].Worst, now - last));
        last = now;
    }

    /// <summary>The time for which the main thread has worked, in milliseconds.</summary>
    static double Now
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Clock.SinceStart * 1000; // Windows counts a thread's work only in sixtieths of a second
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
