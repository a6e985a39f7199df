using System.Diagnostics;

namespace Zephra.Backends;

/// The one clock of all services. Developers move it and let it run faster, so that a week's league is over in two minutes.
public sealed class WorldClock
{
    sealed record Course(DateTime From, long Since, double Speed);

    volatile Course course = new(DateTime.UtcNow, Stopwatch.GetTimestamp(), 1);

    public DateTime UtcNow => course is var now ? now.From + Stopwatch.GetElapsedTime(now.Since) * now.Speed : default;

    /// Seconds of the world in a second.
    public double Speed => course.Speed;

    public void Set(DateTime utcNow, double speed = 1) => course = new(utcNow, Stopwatch.GetTimestamp(), speed);
}
