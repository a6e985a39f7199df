using System.Runtime.InteropServices;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Finds the longest frame of each screen in a session. Only the main thread's work counts, not its waits, so that a busy computer changes
/// little.
/// </summary>
sealed class FrameTimes
{
    /// <summary>The numbers of the clock that counts a thread's work (CLOCK_THREAD_CPUTIME_ID).</summary>
    const int LinuxThread = 3, MacThread = 16;

    readonly List<(string Screen, double Worst)> screens = [];
    double last = MainThreadTime;

    public FrameTimes(string screen)
    {
        Enter(screen);
        Window.FrameDone += AddFrame;
    }

    /// <summary>The longest frame of each screen in milliseconds, in the order in which the player saw the screens.</summary>
    public IEnumerable<(string Screen, double Worst)> Screens => screens;

    /// <summary>Begins a new screen, to which the following frames belong.</summary>
    public void Enter(string screen) => screens.Add((screen, 0));

    void AddFrame()
    {
        double now = MainThreadTime;
        var (screen, worst) = screens[^1];
        screens[^1] = (screen, Math.Max(worst, now - last));
        last = now;
    }

    /// <summary>The time for which the main thread has worked, in milliseconds. Must be called on that thread.</summary>
    static double MainThreadTime
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Clock.SinceStart * 1000; // Windows counts a thread's work only in steps of 16 ms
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
